import { RamazanWidget } from '@/components/calendar/ramadan/RamazanWidget';
import { useRamazanWidget } from '@/hooks/useRamazanWidget';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { useHomeNavigation } from './useHomeNavigation';

interface RamadanCardProps {
  day: PrayerTimesDay;
  tomorrow: PrayerTimesDay | undefined;
  isEidTomorrow?: boolean;
  timezone: string | undefined;
}

/** On its own, since its countdown draws it anew each second. */
export function RamadanCard({ day, tomorrow, isEidTomorrow, timezone }: RamadanCardProps) {
  const { navigate } = useHomeNavigation();
  const { isVisible, isRamadan, isPreRamadan, isOrucumActive, ...values } = useRamazanWidget({
    imsakTime: day.times.imsak,
    aksamTime: day.times.aksam,
    nextImsakTime: tomorrow?.times.imsak,
    hijriDateFromApi: day.hijriDate,
    isEidTomorrow,
    timezone,
  });
  if (!isVisible) return null;
  const isBefore = isPreRamadan && !isOrucumActive;
  const mode = isRamadan && isOrucumActive ? 'ramadanActive' : isBefore ? 'preRamadan' : 'nafile';
  return <RamazanWidget {...values} mode={mode} onPress={() => navigate('Calendar')} />;
}
