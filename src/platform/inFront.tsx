import { type ReactNode, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { createSignal } from '@/utils/signal';
import { liveRegion } from './liveRegion';

interface InFrontProps {
  /** Its place on the screen. */
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

// A phone draws each modal layer in a window of its own, above everything else of the app: what must be seen has to
// be drawn inside the topmost one.
let slots: readonly object[] = [];
let content: InFrontProps | undefined;
const changed = createSignal();

/** Draws its children above the whole app, whatever layers are open, and has them read aloud. Only one can stand at a time. */
export function InFront({ style, children }: InFrontProps) {
  const isCovered = useSyncExternalStore(changed.subscribe, () => slots.length > 0);
  useLayoutEffect(() => {
    content = { style, children };
    changed.emit();
  }, [style, children]);
  return <LiveRegion style={style}>{!isCovered && children}</LiveRegion>;
}

/** Stands in each modal layer: the topmost one shows what `InFront` would. */
export function FrontSlot() {
  const [slot] = useState(() => ({}));
  useLayoutEffect(() => {
    slots = [...slots, slot];
    changed.emit();
    return () => {
      slots = slots.filter((other) => other !== slot);
      changed.emit();
    };
  }, [slot]);
  const shown = useSyncExternalStore(changed.subscribe, () => (slots.at(-1) === slot ? content : undefined));
  return <LiveRegion style={shown?.style}>{shown?.children}</LiveRegion>;
}

/** Stays when it is empty: a screen reader tells only what changes inside a region it knows. */
function LiveRegion({ style, children }: { style: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <View {...liveRegion} style={style}>
      {children}
    </View>
  );
}
