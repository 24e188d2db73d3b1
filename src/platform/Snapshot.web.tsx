import { useEffect, useImperativeHandle, useRef, type ComponentRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SnapshotProps } from './Snapshot';

const QUALITY = 0.9;

const loadPainter = () => import('html2canvas-pro');

/**
 * The painter draws a word in two fonts letter by letter, so that Arabic ones fall apart. The joiner within Persian words
 * often comes from another font: on its own it leaves them whole.
 */
function setJoinersApart(copy: HTMLElement): void {
  const walker = copy.ownerDocument.createTreeWalker(copy, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  for (const text of texts) if (text.data.includes('\u200C')) text.replaceWith(...text.data.split(/(\u200C)/).filter(Boolean));
}

export function Snapshot({ ref, width, height, scale, children }: SnapshotProps) {
  // So that nobody waits for it once the picture is wanted.
  useEffect(() => void loadPainter().catch(() => undefined), []);
  const view = useRef<ComponentRef<typeof View>>(null);

  useImperativeHandle(ref, () => ({
    async take() {
      const [{ default: html2canvas }] = await Promise.all([loadPainter(), document.fonts.ready]);
      const element = view.current as unknown as HTMLElement;
      // It copies the page before it draws, and of all that only the element counts.
      const ignoreElements = (other: Element) => document.body.contains(other) && !other.contains(element) && !element.contains(other);
      const onclone = (_: Document, copy: HTMLElement) => setJoinersApart(copy);
      const canvas = await html2canvas(element, { scale, width, height, ignoreElements, onclone, logging: false });
      const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', QUALITY));
      if (!picture) throw new Error('The browser made no picture');
      return URL.createObjectURL(picture);
    },
  }));

  return (
    <View style={styles.hidden} aria-hidden>
      <View ref={view} style={{ width, height }}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // To the left it would widen a page that reads from right to left.
  hidden: { position: 'absolute', top: -9999, left: 0, opacity: 0, pointerEvents: 'none' },
});
