/* eslint-disable texts/from-tables -- These words of failed requests reach no screen: LoadProblem has its own. */
import { isRecord } from '@/utils/json';
import { API_URL } from './apiClient';

/** The months as this client names them: in English letters and in Turkish. */
export const HIJRI_MONTHS = [
  { number: 1, name: 'Muharram', turkish: 'Muharrem' },
  { number: 2, name: 'Safar', turkish: 'Safer' },
  { number: 3, name: 'Rabi al-Awwal', turkish: 'Rebiülevvel' },
  { number: 4, name: 'Rabi al-Thani', turkish: 'Rebiülahir' },
  { number: 5, name: 'Jumada al-Awwal', turkish: 'Cemaziyelevvel' },
  { number: 6, name: 'Jumada al-Thani', turkish: 'Cemaziyelahir' },
  { number: 7, name: 'Rajab', turkish: 'Recep' },
  { number: 8, name: 'Shaban', turkish: 'Şaban' },
  { number: 9, name: 'Ramadan', turkish: 'Ramazan' },
  { number: 10, name: 'Shawwal', turkish: 'Şevval' },
  { number: 11, name: 'Dhu al-Qadah', turkish: 'Zilkade' },
  { number: 12, name: 'Dhu al-Hijjah', turkish: 'Zilhicce' },
] as const;

export interface BackendHijriDate {
  day: number;
  monthNameTurkish: string;
  year: number;
}

export interface HijriToday {
  hijri?: BackendHijriDate;
  isRamadan?: boolean;
}

/** The body alone tells whether it worked, whatever the status. */
async function ask<T>(path: string, failure: string): Promise<T> {
  const body: unknown = await (await fetch(`${API_URL}/hijri${path}`)).json();
  if (isRecord(body) && body.success === true) return body.data as T;
  const error = isRecord(body) ? body.error : undefined;
  const words = isRecord(error) ? error.message : error;
  throw new Error(words ? String(words) : failure);
}

export const fetchHijriToday = () => ask<HijriToday>('', 'Hicri tarih alınamadı');

export const fetchHijriMonths = async () => (await ask<{ months: unknown[] }>('/months', 'Hicri aylar alınamadı')).months;

/** Of a date as YYYY-MM-DD. */
export const convertToHijri = (date: string) =>
  ask<{ hijri: BackendHijriDate }>(`/convert?date=${encodeURIComponent(date)}`, 'Tarih dönüştürülemedi');

/** Of the date that an instant has in UTC. */
export const fetchHijriForDate = async (instant: Date) =>
  (await ask<{ hijri: BackendHijriDate }>(`/convert?date=${instant.toISOString().slice(0, 10)}`, 'Hicri tarih alınamadı')).hijri;

export const formatHijriDate = ({ day, monthNameTurkish, year }: BackendHijriDate): string => `${day} ${monthNameTurkish} ${year}`;
