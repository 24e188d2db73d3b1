import { File } from 'expo-file-system';
import { useImperativeHandle, useRef, type ComponentRef, type ReactNode, type Ref } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { captureRef } from 'react-native-view-shot';
import { DAY_MS } from '@/utils/wallClock';

export interface SnapshotHandle {
  /** Resolves to the address of a JPEG file. */
  take(): Promise<string>;
}

export interface SnapshotProps {
  ref: Ref<SnapshotHandle>;
  /** What the children measure in points. */
  width: number;
  height: number;
  /** Pixels of the picture for each point, whatever the screen has. */
  scale: number;
  children: ReactNode;
}

/** Draws its children out of sight, for a picture to be taken of them. */
export function Snapshot({ ref, width, height, scale, children }: SnapshotProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  // The phone draws a view in the pixels of its screen, so it is laid out as large as the picture.
  const zoom = scale / PixelRatio.get();

  useImperativeHandle(ref, () => ({
    async take() {
      const picture = await captureRef(view, { format: 'jpg', quality: 0.9, width: width * scale, height: height * scale });
      removeOldBeside(picture);
      return picture;
    },
  }));

  return (
    <View style={styles.hidden} pointerEvents="none" importantForAccessibility="no-hide-descendants">
      <View ref={view} collapsable={false} style={[styles.picture, { width: width * zoom, height: height * zoom }]}>
        <View style={[styles.content, { width, height, transform: [{ scale: zoom }] }]}>{children}</View>
      </View>
    </View>
  );
}

/** Each picture stays in the cache, and years of them fill the phone. Whoever got one has read it within a day. */
function removeOldBeside(picture: string): void {
  try {
    for (const file of new File(picture).parentDirectory.list()) {
      if (!(file instanceof File) || !file.name.startsWith('ReactNative-snapshot-image')) continue;
      if (Date.now() - (file.lastModified ?? Infinity) > DAY_MS) file.delete();
    }
  } catch {
    // What couldn't be removed goes with the next picture.
  }
}

const styles = StyleSheet.create({
  hidden: { position: 'absolute', top: -9999, left: -9999, opacity: 0 },
  // Else the content would lie at its right edge in an Arabic layout.
  picture: { direction: 'ltr', overflow: 'hidden' },
  content: { position: 'absolute', top: 0, left: 0, transformOrigin: 'top left' },
});
