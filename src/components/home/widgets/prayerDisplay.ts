// No screen leads here: see "On no screen" in docs/lookup.md.
import type { TimeOfDay } from '@/services/prayerTimes';
import { getPrayerName, PRAYER_KEYS, type PrayerKey } from '@/utils/prayerNames';

export const PRAYER_ORDER = PRAYER_KEYS;

export const PRAYER_COLORS: Record<PrayerKey, string> = {
  imsak: '#C4B5FD',
  gunes: '#FCD34D',
  ogle: '#7DD3FC',
  ikindi: '#FDE047',
  aksam: '#FDBA74',
  yatsi: '#DDD6FE',
};

export const PRAYER_BORDER_COLORS: Record<PrayerKey, string> = {
  imsak: 'rgba(107, 91, 149, 0.6)',
  gunes: 'rgba(255, 179, 71, 0.6)',
  ogle: 'rgba(74, 144, 217, 0.6)',
  ikindi: 'rgba(246, 173, 85, 0.6)',
  aksam: 'rgba(237, 137, 54, 0.6)',
  yatsi: 'rgba(139, 92, 246, 0.6)',
};

const REMAINING: Record<string, string> = {
  Yatsı: "YATSI'YA KALAN",
  İkindi: "İKİNDİ'YE KALAN",
  Öğle: "ÖĞLE'YE KALAN",
  Akşam: "AKŞAM'A KALAN",
  Güneş: "GÜNEŞ'E KALAN",
  İmsak: "İMSAK'A KALAN",
};

/** "The time left until …", in Turkish. */
export const formatRemainingText = (name: string): string =>
  REMAINING[name] ?? `${name.toUpperCase()}'${getDirectiveSuffix(name)} KALAN`;

/** The Turkish ending for "to", which follows the word's last vowel. */
export function getDirectiveSuffix(word: string): 'A' | 'E' {
  const last = word.toLowerCase().match(/[aeıioöuü]/g)?.at(-1) ?? 'a';
  return 'eiöü'.includes(last) ? 'E' : 'A';
}

const isPrayerKey = (text: string): text is PrayerKey => PRAYER_KEYS.some((key) => key === text);

export const getPrayerDisplayName = (keyOrName: string): string => (isPrayerKey(keyOrName) ? getPrayerName(keyOrName) : keyOrName);

/** The two times after this one, sunrise among them. */
export function getNextTwoPrayers(key: string, times: Partial<Record<PrayerKey, string>>) {
  const next = PRAYER_ORDER.findIndex((other) => other === key) + 1;
  return [next, next + 1].map((position) => {
    const prayer = PRAYER_ORDER[position % PRAYER_ORDER.length]!;
    return { name: getPrayerDisplayName(prayer), key: prayer, time: times[prayer] ?? '', color: PRAYER_COLORS[prayer] };
  });
}

const KEY_OF_TIME: Record<TimeOfDay, PrayerKey> = { night: 'yatsi', fajr: 'imsak', day: 'ogle', afternoon: 'ikindi', evening: 'aksam' };

export const timeOfDayToPrayerKey = (timeOfDay: TimeOfDay): PrayerKey => KEY_OF_TIME[timeOfDay] ?? 'ogle';
