import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** As on the phone: browsers only cut a line that has no room. */
export function FitText({ minimumFontScale, style, ...props }: TextProps & { minimumFontScale: number }) {
  const line = useRef<ComponentRef<typeof Text>>(null);
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};

  useLayoutEffect(() => {
    const node = line.current as unknown as HTMLElement;
    const fit = () => {
      node.style.fontSize = `${fontSize}px`;
      // Both are rounded: a point less makes sure.
      const scale = (node.clientWidth - 1) / node.scrollWidth;
      if (node.scrollWidth > node.clientWidth) node.style.fontSize = `${Math.max(scale, minimumFontScale) * fontSize}px`;
    };
    fit();
    const room = new ResizeObserver(fit);
    room.observe(node.parentElement!);
    return () => room.disconnect();
  }, [fontSize, minimumFontScale, props.children]);

  return <Text ref={line} numberOfLines={1} style={style} {...props} />;
}
