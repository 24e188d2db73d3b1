import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { linesAt, nextScale } from './fitLines';
import type { FitTextProps } from './FitText';
import { LimitedText } from './LimitedText';

/** Shrinks a text as the phone does: browsers only cut one that has no room. */
export function FitText(props: FitTextProps) {
  const { numberOfLines = 1, style } = props;
  if (numberOfLines !== 1) return <FitLines {...props} />;
  const { fontSize, fontWeight, letterSpacing } = StyleSheet.flatten(style) ?? {};
  // By its `key` a line with other letters is measured anew: neither its text nor its room changes, which `FitLine` watches.
  return <FitLine key={[fontSize, fontWeight, letterSpacing].join()} {...props} />;
}

function FitLine({ maxFontSizeMultiplier, ...props }: FitTextProps) {
  const line = useRef<ComponentRef<typeof Text>>(null);

  useLayoutEffect(() => {
    const node = line.current as unknown as HTMLElement;
    const text = document.createRange();
    text.selectNodeContents(node);
    const { fontSize, letterSpacing } = node.style;
    let isShrunk = false;
    const grow = () => {
      // Only where it has shrunk: whatever is written between two texts' measurements has the browser lay out the page anew.
      if (isShrunk) Object.assign(node.style, { fontSize, letterSpacing });
      isShrunk = false;
    };
    const fit = () => {
      grow();
      // `clientWidth` and its like are whole numbers, and half a point too little already cuts a figure off.
      const scale = (node.getBoundingClientRect().width - 0.5) / text.getBoundingClientRect().width;
      if (scale >= 1) return;
      const full = getComputedStyle(node);
      const [size, spacing] = [parseFloat(full.fontSize), parseFloat(full.letterSpacing) || 0];
      const shrink = (share: number) => Object.assign(node.style, { fontSize: `${share * size}px`, letterSpacing: `${share * spacing}px` });
      isShrunk = true;
      // Smaller letters are a little wider than `scale` says; more so in browsers that give each letter whole points.
      shrink(0.97 * scale);
      if (text.getBoundingClientRect().width > node.getBoundingClientRect().width) shrink(0.91 * scale);
    };
    // The observer calls `fit` once the page has been laid out, before it is seen: a call from here would lay it out twice.
    const room = new ResizeObserver(fit);
    room.observe(node.parentElement!);
    // Neighbours that come later take room from the text, though its parent stays as wide.
    room.observe(node);
    return () => {
      room.disconnect();
      grow();
    };
  }, [props.children]);

  const text = { ...props, ref: line, numberOfLines: 1 };
  return maxFontSizeMultiplier ? <LimitedText maxFontSizeMultiplier={maxFontSizeMultiplier} {...text} /> : <Text {...text} />;
}

function FitLines({ minimumFontScale = 1, room, numberOfLines = 1, style, ...props }: FitTextProps) {
  const lines = useRef<ComponentRef<typeof Text>>(null);
  const { fontSize = 14, lineHeight = 20 } = StyleSheet.flatten(style) ?? {};

  useLayoutEffect(() => {
    const node = lines.current as unknown as HTMLElement;
    const limits = { numberOfLines, minimumFontScale, lineHeight, room };
    const fit = () => {
      let scale = 1;
      for (let tried = 0; tried !== scale; ) {
        tried = scale;
        node.style.fontSize = `${scale * fontSize}px`;
        node.style.lineHeight = `${scale * lineHeight}px`;
        // `scrollHeight` counts the lines that are cut, too.
        scale = nextScale(scale, Math.round(node.scrollHeight / (scale * lineHeight)), limits);
      }
      node.style.setProperty('-webkit-line-clamp', String(linesAt(scale, limits)));
    };
    fit();
    // The app's own fonts arrive after the first layout.
    document.fonts.addEventListener('loadingdone', fit);
    return () => document.fonts.removeEventListener('loadingdone', fit);
  }, [fontSize, lineHeight, minimumFontScale, numberOfLines, room, props.children]);

  return <Text ref={lines} numberOfLines={numberOfLines} style={style} {...props} />;
}
