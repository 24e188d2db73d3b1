import type { MushafReaderViewProps } from './types';

export function MushafReaderView(_: MushafReaderViewProps) {
  return null;
}
