import { useImperativeHandle } from 'react';
import type { SnapshotProps } from '../Snapshot';

/** Called for each picture. The double itself draws nothing. */
export const takePicture = jest.fn<Promise<string>, []>().mockResolvedValue('file:///picture.jpg');

export function Snapshot({ ref }: SnapshotProps) {
  useImperativeHandle(ref, () => ({ take: takePicture }));
  return null;
}
