import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** As on the phone: browsers only cut a line that has no room. */
export function FitText({ minimumFontScale, style, ...props }: TextProps & { minimumFontScale: number }) {
  const line = useRef<ComponentRef<typeof Text>>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};

  useLayoutEffect(() => {
    const node = line.current as unknown as HTMLElement;
    const text = document.createRange();
    text.selectNodeContents(node);
    let isShrunk = false;
    const fit = () => {
      // Writing between measurements would have the browser lay out the page anew for each text.
      if (isShrunk) node.style.fontSize = `${fontSize}px`;
      // The node's own widths are whole numbers, and half a point too little already cuts a figure off.
      const scale = (node.getBoundingClientRect().width - 0.5) / text.getBoundingClientRect().width;
      isShrunk = scale < 1;
      if (isShrunk) node.style.fontSize = `${Math.max(scale, minimumFontScale) * fontSize}px`;
    };
    fit();
    const room = new ResizeObserver(fit);
    room.observe(node.parentElement!);
    return () => room.disconnect();
  }, [fontSize, minimumFontScale, props.children]);

  return <Text ref={line} numberOfLines={1} style={style} {...props} />;
}
