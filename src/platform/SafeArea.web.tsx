import type { ReactNode } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

const NOTHING = { top: 0, right: 0, bottom: 0, left: 0 };

/** A browser keeps the page clear of whatever covers the screen: to measure that would only hold up the start. */
export function SafeArea({ children }: { children: ReactNode }) {
  return <SafeAreaInsetsContext value={NOTHING}>{children}</SafeAreaInsetsContext>;
}
