import type { Scheme } from './types';

interface ReaderSettingsSheetProps {
  visible: boolean;
  onClose: () => void;
  scheme: Scheme;
}

export function ReaderSettingsSheet(_: ReaderSettingsSheetProps) {
  return null;
}
