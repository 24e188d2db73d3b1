import type { ReactNode } from 'react';
import { I18nManager } from 'react-native';

/** The direction that this run lays out in; it can differ from the language's until the next start. */
export function isLayoutRTL(): boolean {
  return I18nManager.isRTL;
}

/** Kept on the device: takes effect when the app starts afresh. */
export function setNextLayoutDirection(rtl: boolean): void {
  I18nManager.allowRTL(rtl);
  I18nManager.forceRTL(rtl);
}

/** Stands once around everything: the browser takes its direction from it, the phone has its own. */
export function DirectionRoot({ children }: { children: ReactNode }) {
  return <>{children}</>;
}
