import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** As on the phone: browsers only cut a line that has no room. */
export function FitText({ minimumFontScale, style, ...props }: TextProps & { minimumFontScale: number }) {
  const line = useRef<ComponentRef<typeof Text>>(null);
  const { fontSize = 14, letterSpacing = 0 } = StyleSheet.flatten(style) ?? {};

  useLayoutEffect(() => {
    const node = line.current as unknown as HTMLElement;
    const text = document.createRange();
    text.selectNodeContents(node);
    let isShrunk = false;
    const resize = (scale: number) => {
      node.style.fontSize = `${scale * fontSize}px`;
      node.style.letterSpacing = `${scale * letterSpacing}px`;
    };
    const fit = () => {
      // Writing between measurements would have the browser lay out the page anew for each text.
      if (isShrunk) resize(1);
      // The node's own widths are whole numbers, and half a point too little already cuts a figure off.
      const scale = (node.getBoundingClientRect().width - 0.5) / text.getBoundingClientRect().width;
      isShrunk = scale < 1;
      // Smaller letters are a little wider than their share.
      if (isShrunk) resize(Math.max(0.98 * scale, minimumFontScale));
    };
    fit();
    const room = new ResizeObserver(fit);
    room.observe(node.parentElement!);
    return () => room.disconnect();
  }, [fontSize, letterSpacing, minimumFontScale, props.children]);

  return <Text ref={line} numberOfLines={1} style={style} {...props} />;
}
