// No screen leads here: see "On no screen" in docs/lookup.md.
import { TURKISH_HIJRI_MONTHS } from '@/utils/hijriDates';
import { isoDate } from '@/utils/isoDate';
import { together } from '@/utils/together';
import { API_URL } from './apiClient';
import { dataOfReply } from './dataOfReply';

/** The months as this client names them: in English letters and in Turkish. */
export const HIJRI_MONTHS = [
  'Muharram', 'Safar', 'Rabi al-Awwal', 'Rabi al-Thani', 'Jumada al-Awwal', 'Jumada al-Thani',
  'Rajab', 'Shaban', 'Ramadan', 'Shawwal', 'Dhu al-Qadah', 'Dhu al-Hijjah',
].map((name, index) => ({ number: index + 1, name, turkish: TURKISH_HIJRI_MONTHS[index]! }));

export interface BackendHijriDate {
  day: number;
  monthNameTurkish: string;
  year: number;
}

export interface HijriToday {
  hijri?: BackendHijriDate;
  isRamadan?: boolean;
}

const ask = async <T>(path: string, failure: string): Promise<T> =>
  dataOfReply(await (await fetch(`${API_URL}/hijri${path}`)).json(), failure) as T;

export const fetchHijriToday = () => ask<HijriToday>('', 'Hicri tarih alınamadı');

export const fetchHijriMonths = async () => (await ask<{ months: unknown[] }>('/months', 'Hicri aylar alınamadı')).months;

/** Of a date as YYYY-MM-DD. */
export const convertToHijri = together((date: string) =>
  ask<{ hijri: BackendHijriDate }>(`/convert?date=${encodeURIComponent(date)}`, 'Tarih dönüştürülemedi'),
);

/** The Hijri date of the day on which the instant falls in UTC. */
export const fetchHijriForDate = async (instant: Date) =>
  (await ask<{ hijri: BackendHijriDate }>(`/convert?date=${isoDate(instant.getTime())}`, 'Hicri tarih alınamadı')).hijri;

export const formatHijriDate = ({ day, monthNameTurkish, year }: BackendHijriDate): string => `${day} ${monthNameTurkish} ${year}`;
