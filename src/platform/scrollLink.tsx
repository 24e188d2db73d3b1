import type { ReactNode } from 'react';
import { Animated, type FlatList, type FlatListProps, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export type Ends = readonly [start: number, end: number];

export interface LinkedViewProps {
  link: ScrollLink;
  /** Between these scroll offsets the view changes, from the first value of `opacity` and `translateY` to the second. */
  over: Ends;
  /** A view that begins at 0 takes no touches there. */
  opacity?: Ends;
  translateY?: Ends;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export interface StuckViewProps {
  link: ScrollLink;
  /** Where it stands in the list's head. */
  from: number;
  /** How far below the list's upper edge it stays. */
  top: number;
  children: ReactNode;
}

export type LinkedListProps<Item> = FlatListProps<Item> & { link: ScrollLink };

type List = Pick<FlatList, 'scrollToOffset'>;

/** Ties views to the scroll offset of a list; they move without the script's help. */
export function createScrollLink() {
  const offset = new Animated.Value(0);
  let list: List | null = null;
  let known: List | null = null;
  return {
    offset,
    onScroll: Animated.event([{ nativeEvent: { contentOffset: { y: offset } } }], { useNativeDriver: true }),
    attach(next: List | null) {
      list = next;
      // A new list begins at its top, and tells nobody.
      if (next && next !== known) offset.setValue(0);
      known = next ?? known;
    },
    toTop(animated = false) {
      list?.scrollToOffset({ offset: 0, animated });
      // React learns only of a finger's scrolling where it ended. After a jump it would look for a view's buttons in their
      // old place, and drop the presses.
      if (!animated) offset.setValue(0);
    },
  };
}
export type ScrollLink = ReturnType<typeof createScrollLink>;

const AnimatedList = Animated.FlatList as unknown as typeof FlatList;

export function LinkedList<Item>({ link, ...props }: LinkedListProps<Item>) {
  return (
    <AnimatedList
      {...props}
      ref={(list) => link.attach(list)}
      onScroll={link.onScroll}
      scrollEventThrottle={16}
      ListHeaderComponentStyle={styles.head}
      // Else the head would be taken out once it is out of sight, and the `StuckView` in it as well.
      removeClippedSubviews={false}
    />
  );
}

/** Stays in sight while the list scrolls on. Being a part of the list's head, it moves the list when a finger drags it. */
export function StuckView({ link, from, top, children }: StuckViewProps) {
  const start = Math.max(from - top, 0);
  const translateY = link.offset.interpolate({ inputRange: [start, start + 1], outputRange: [0, 1], extrapolateLeft: 'clamp' });
  return (
    <View style={[styles.track, { top: from }]}>
      <Animated.View style={{ transform: [{ translateY }] }}>{children}</Animated.View>
    </View>
  );
}

const AWAY = -1000;

export function LinkedView({ link, over: [from, to], opacity, translateY, style, children }: LinkedViewProps) {
  const at = (outputRange: Ends) =>
    link.offset.interpolate({ inputRange: [from, to], outputRange: [...outputRange], extrapolate: 'clamp' });
  const comesIn = opacity?.[0] === 0;
  const shift = comesIn
    ? link.offset.interpolate({ inputRange: [from, from + 1], outputRange: [AWAY, 0], extrapolate: 'clamp' })
    : translateY && at(translateY);
  return (
    <Animated.View style={[style, opacity && { opacity: at(opacity) }, shift && { transform: [{ translateY: shift }] }, { pointerEvents: 'box-none' }]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Above the rows that pass beneath.
  head: { zIndex: 1 },
  // Longer than any list: Android looks for what was touched only within a view's bounds.
  track: { position: 'absolute', start: 0, end: 0, height: 1_000_000, pointerEvents: 'box-none' },
});
