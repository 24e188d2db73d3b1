import { type ReactNode, useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { ColorScheme } from '@/theme/tokens';
import { createSignal } from '@/utils/signal';
import { useSideRoom, WIDEST } from './screenSize';

/** In the light look some screens have a light status bar and others a dark one: both can be read on this. */
const GROUND = { light: '#7E8C99', dark: '#0B0E14' };

let shown: ColorScheme = 'dark';
const changed = createSignal();

/** Has what lies around the app follow its look: the ground on which it stands in a wide window. */
export function useSurroundings(scheme: ColorScheme): void {
  useLayoutEffect(() => {
    shown = scheme;
    changed.emit();
  }, [scheme]);
}

interface SurroundingsProps {
  /** Of the ground right behind the app. */
  style: ViewStyle;
  children: ReactNode;
}

/** Stands once around the whole app, and holds it in the middle of a window that is wider than its screens may be. */
export function Surroundings({ style, children }: SurroundingsProps) {
  return (
    <View style={style}>
      <WideGround />
      <View style={styles.screen}>{children}</View>
    </View>
  );
}

// Two components, so that a phone's start does no more than look at the width.
const WideGround = () => useSideRoom() > 0 && <Ground />;
const Ground = () => {
  const color = useSyncExternalStore(changed.subscribe, () => GROUND[shown]);
  return <View style={[StyleSheet.absoluteFill, { backgroundColor: color }]} />;
};

const styles = StyleSheet.create({
  // What slides in or out stays inside.
  screen: { flex: 1, width: '100%', maxWidth: WIDEST, alignSelf: 'center', overflow: 'hidden' },
});
