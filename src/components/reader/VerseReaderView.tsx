import type { VerseReaderViewProps } from './types';

export function VerseReaderView(_: VerseReaderViewProps) {
  return null;
}
