import { useImperativeHandle } from 'react';
import type { SnapshotProps } from '../Snapshot';

/** Takes no picture, and shows nothing of what would be on it. */
export const takePicture = jest.fn<Promise<string>, []>().mockResolvedValue('file:///picture.jpg');

export function Snapshot({ ref }: SnapshotProps) {
  useImperativeHandle(ref, () => ({ take: takePicture }));
  return null;
}
