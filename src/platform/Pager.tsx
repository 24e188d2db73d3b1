import { useEffect, useEffectEvent, useRef, type ComponentRef } from 'react';
import { ScrollView, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { isLayoutRTL } from './direction';
import type { PagerProps } from './pagerTypes';

/** Pages side by side, as high as the highest of them. */
export function Pager({ children, width, page, onRest, ...accessibility }: PagerProps) {
  const pages = useRef<ComponentRef<typeof ScrollView>>(null);
  const placedFor = useRef(0);
  const isHeld = useRef(false);
  /** The page that both sides know of. */
  const known = useRef(page);

  // Offsets count from the left edge, while a right-to-left layout begins at the right.
  const mirrored = (index: number) => (isLayoutRTL() ? children.length - 1 - index : index);
  const moveTo = (index: number, animated: boolean) => pages.current?.scrollTo({ x: mirrored(index) * width, animated });

  const follow = useEffectEvent(() => {
    if (page === known.current) return;
    known.current = page;
    moveTo(page, true);
  });
  useEffect(() => follow(), [page]);

  const place = (contentWidth: number) => {
    // A page that merely grows higher must not stop a swipe.
    if (contentWidth === placedFor.current) return;
    placedFor.current = contentWidth;
    moveTo(page, false);
  };

  const onMomentumEnd = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // A finger that catches the pages in flight ends their momentum too.
    if (isHeld.current) return;
    const nearest = Math.round(nativeEvent.contentOffset.x / width);
    const index = mirrored(Math.min(Math.max(nearest, 0), children.length - 1));
    if (index === known.current) return;
    known.current = index;
    onRest(index);
  };

  return (
    <View {...accessibility}>
      <ScrollView
        ref={pages}
        horizontal
        pagingEnabled
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        onContentSizeChange={place}
        onScrollBeginDrag={() => {
          isHeld.current = true;
        }}
        onScrollEndDrag={() => {
          isHeld.current = false;
        }}
        onMomentumScrollEnd={onMomentumEnd}
      >
        {children.map((child, index) => (
          <View key={index} style={{ width }}>
            {child}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}
