import { type ComponentRef, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import { FlatList, StyleSheet, View, type ViewStyle } from 'react-native';
import { clamp } from '@/utils/clamp';
import { createSignal } from '@/utils/signal';
import type { LinkedListProps, LinkedViewProps as PhoneProps, StuckViewProps } from './scrollLink';

type LinkedViewProps = Omit<PhoneProps, 'link'> & { link: ScrollLink };

export function createScrollLink() {
  const changed = createSignal();
  let list: FlatList | null = null;
  return {
    attach(next: FlatList | null) {
      list = next;
      changed.emit();
    },
    subscribe: changed.subscribe,
    getNode: () => (list?.getScrollableNode() as unknown as HTMLElement | undefined) ?? null,
    toTop: (animated = false) => list?.scrollToOffset({ offset: 0, animated }),
  };
}
type ScrollLink = ReturnType<typeof createScrollLink>;

export function LinkedList<Item>({ link, ...props }: Omit<LinkedListProps<Item>, 'link'> & { link: ScrollLink }) {
  return <FlatList {...props} ref={(list) => link.attach(list as FlatList | null)} ListHeaderComponentStyle={styles.head} />;
}

export function StuckView({ from, top, children }: Omit<StuckViewProps, 'link'> & { link: ScrollLink }) {
  return (
    <View style={[styles.track, { top: from }]}>
      <View style={[styles.stuck, { top }]}>{children}</View>
    </View>
  );
}

export function LinkedView({ link, over: [from, to], opacity, translateY, style, children }: LinkedViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const list = useSyncExternalStore(link.subscribe, link.getNode);
  const looks = ([0, 1] as const).map((end) => ({
    ...(opacity && { opacity: opacity[end], visibility: opacity[end] ? 'visible' : 'hidden' }),
    ...(translateY && { transform: `translateY(${translateY[end]}px)` }),
  }));
  const frames = JSON.stringify(looks);
  useLayoutEffect(() => {
    if (list) return follow(view.current as unknown as HTMLElement, JSON.parse(frames) as Keyframe[], list, from, to);
  }, [list, frames, from, to]);
  return (
    <View ref={view} style={[style, looks[0] as object, { pointerEvents: 'box-none' }]}>
      {children}
    </View>
  );
}

function follow(node: HTMLElement, frames: Keyframe[], list: HTMLElement, from: number, to: number): () => void {
  if ('ScrollTimeline' in window) {
    const range = { rangeStart: `${from}px`, rangeEnd: `${to}px` };
    const animation = node.animate(frames, { timeline: new ScrollTimeline({ source: list }), fill: 'both', ...range } as KeyframeAnimationOptions);
    return () => animation.cancel();
  }
  const animation = node.animate(frames, { duration: to - from, fill: 'both' });
  animation.pause();
  const move = () => {
    animation.currentTime = clamp(list.scrollTop - from, 0, to - from);
  };
  move();
  list.addEventListener('scroll', move, { passive: true });
  return () => {
    list.removeEventListener('scroll', move);
    animation.cancel();
  };
}

const styles = StyleSheet.create({
  // Above the rows that pass beneath. Static, so that the track's `bottom` is the end of the list, not of the head.
  head: { zIndex: 1, position: 'static' },
  track: { position: 'absolute', start: 0, end: 0, bottom: 0, pointerEvents: 'box-none' },
  stuck: { position: 'sticky' as ViewStyle['position'] },
});
