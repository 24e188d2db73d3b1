import type { ReactNode } from 'react';
import { I18nManager, StyleSheet, View } from 'react-native';

/** The direction that this run lays out in; it can differ from the language's until the next start. */
export function isLayoutRTL(): boolean {
  return I18nManager.isRTL;
}

/** Kept on the device: takes effect when the app starts afresh. */
export function setNextLayoutDirection(rtl: boolean): void {
  I18nManager.allowRTL(rtl);
  I18nManager.forceRTL(rtl);
}

/**
 * For Arabic of more than one line, which begins on the right in every layout. Not `textAlign: 'right'`:
 * in an Arabic layout the phone takes that for the left.
 */
export const arabicLines = { direction: 'rtl' } as const;

/**
 * Stands once around everything and holds it to this run's direction. Else the direction set for the next start would turn
 * the screen as soon as that is measured again, as by a keyboard, under code that still knows the old one.
 */
export function DirectionRoot({ children }: { children: ReactNode }) {
  return <View style={styles.root}>{children}</View>;
}

const styles = StyleSheet.create({ root: { flex: 1, direction: isLayoutRTL() ? 'rtl' : 'ltr' } });
