import { useIsFocused } from '@react-navigation/native';
import { type ComponentRef, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

/** Around each tab's screen: those in the background are out of reach. They stay in the page, where keys would get to them. */
export function TabFrame({ children }: { children: ReactNode }) {
  const frame = useRef<ComponentRef<typeof View>>(null);
  const isFocused = useIsFocused();
  useLayoutEffect(() => {
    (frame.current as unknown as HTMLElement).toggleAttribute('inert', !isFocused);
  }, [isFocused]);
  return (
    <View ref={frame} style={styles.full}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ full: { flex: 1 } });
