import { haptics } from '@/platform/haptics';

export type HapticKind = keyof typeof haptics;

/** Starts the effect and waits for nothing: a phone that can't do it just stays still. */
export function triggerHaptic(kind: HapticKind = 'light'): void {
  const effect = Object.hasOwn(haptics, kind) ? haptics[kind] : haptics.light;
  try {
    effect().catch(() => {});
  } catch {
    // Some devices refuse at once.
  }
}

export const hapticLight = () => triggerHaptic('light');
export const hapticMedium = () => triggerHaptic('medium');
export const hapticHeavy = () => triggerHaptic('heavy');
export const hapticSuccess = () => triggerHaptic('success');
export const hapticWarning = () => triggerHaptic('warning');
export const hapticError = () => triggerHaptic('error');
export const hapticSelection = () => triggerHaptic('selection');

const grouped = {
  trigger: triggerHaptic,
  light: hapticLight,
  medium: hapticMedium,
  heavy: hapticHeavy,
  success: hapticSuccess,
  warning: hapticWarning,
  error: hapticError,
  selection: hapticSelection,
};
export default grouped;
