import { useSyncExternalStore } from 'react';
import { haptics } from '@/platform/haptics';
import { storage } from '@/platform/storage';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { createSignal } from './signal';

export type HapticKind = keyof typeof haptics;

const readAhead = storage.peek(FIRST_RECORDS.haptics);
const changed = createSignal();
let isOn = readAhead !== 'false';
if (readAhead === undefined) {
  storage.getItem(FIRST_RECORDS.haptics).then(
    (stored) => {
      isOn = stored !== 'false';
      changed.emit();
    },
    () => undefined,
  );
}

/** The user's own switch: while it is off, the app lets nothing be felt. Rejects, with nothing changed, when the storage fails. */
export async function setHapticsEnabled(enabled: boolean): Promise<void> {
  await storage.setItem(FIRST_RECORDS.haptics, String(enabled));
  isOn = enabled;
  changed.emit();
}

export const useHapticsEnabled = (): boolean => useSyncExternalStore(changed.subscribe, () => isOn);

/** Starts the effect and waits for nothing: a phone that can't do it just stays still. */
export function triggerHaptic(kind: HapticKind = 'light'): void {
  if (!isOn) return;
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
