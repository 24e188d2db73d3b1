// No screen leads here: see "On no screen" in docs/lookup.md.
import { QuranSegmentControl } from '@/components/quran/QuranSegmentControl';
import { type ColorScheme, resolveAll } from '@/theme/tokens';
import type { MemoryMode } from './types';

interface MemoryModeSegmentProps {
  activeMode: MemoryMode;
  onModeChange: (mode: MemoryMode) => void;
  scheme: ColorScheme;
  surahLabel: string;
  juzLabel: string;
  pageLabel: string;
}

export function MemoryModeSegment({ activeMode, onModeChange, scheme, surahLabel, juzLabel, pageLabel }: MemoryModeSegmentProps) {
  const labels = { surah: surahLabel, juz: juzLabel, page: pageLabel };
  return <QuranSegmentControl labels={labels} active={activeMode} onChange={onModeChange} colors={resolveAll(scheme)} />;
}
