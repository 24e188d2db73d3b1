// No screen leads here: see "On no screen" in docs/lookup.md.
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { PrayerRows } from './PrayerRows';

interface PrayerTimesCardProps {
  /** No two with the same name. */
  prayerTimes?: { name: string; time: string }[];
  activePrayerIndex?: number;
}

const SAMPLE = [
  { name: 'İmsak', time: '05:23' },
  { name: 'Güneş', time: '06:52' },
  { name: 'Öğle', time: '12:42' },
  { name: 'İkindi', time: '15:30' },
  { name: 'Akşam', time: '18:08' },
  { name: 'Yatsı', time: '19:37' },
];

/** The day's times; without any, those of a sample day. */
export function PrayerTimesCard({ prayerTimes = SAMPLE, activePrayerIndex }: PrayerTimesCardProps) {
  return (
    <LiquidGlassCard borderRadius={20} noPadding>
      <PrayerRows rows={prayerTimes} activeIndex={activePrayerIndex} />
    </LiquidGlassCard>
  );
}
