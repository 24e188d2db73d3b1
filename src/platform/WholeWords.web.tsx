import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextStyle } from 'react-native';
import { LimitedText } from './LimitedText';
import type { WholeWordsProps } from './WholeWords';

/** Shrinks a text whose longest word has no room, as on the phone: browsers, too, would break the word anywhere. */
export function WholeWords({ maxFontSizeMultiplier, style, ...props }: WholeWordsProps) {
  const words = useRef<ComponentRef<typeof Text>>(null);

  useLayoutEffect(() => {
    const node = words.current as unknown as HTMLElement;
    const { fontSize, lineHeight } = node.style;
    let width = 0;
    const grow = () => Object.assign(node.style, { fontSize, lineHeight });
    const fit = () => {
      // The observer also calls back when `fit` has changed the height.
      if (node.clientWidth === width) return;
      if (width) grow();
      width = node.clientWidth;
      const share = width / node.scrollWidth;
      if (share >= 1) return;
      const full = getComputedStyle(node);
      node.style.fontSize = `${0.98 * share * parseFloat(full.fontSize)}px`;
      if (full.lineHeight !== 'normal') node.style.lineHeight = `${share * parseFloat(full.lineHeight)}px`;
    };
    const room = new ResizeObserver(fit);
    room.observe(node);
    return () => {
      room.disconnect();
      grow();
    };
  }, [props.children]);

  const text = { ...props, ref: words, style: [style, styles.whole] };
  return maxFontSizeMultiplier ? <LimitedText maxFontSizeMultiplier={maxFontSizeMultiplier} {...text} /> : <Text {...text} />;
}

const styles = StyleSheet.create({ whole: { minWidth: 0, wordWrap: 'normal' } as TextStyle });
