import type { PrayerKey } from '@/utils/prayerNames';

/** Records are named as the backend names them; any of their fields may be missing. */
export interface ContentVerse {
  sure_id?: number;
  sure_adi?: string;
  ayet_no?: number;
  arapca?: string;
  meal?: string;
}

export interface ContentHadith {
  text?: string;
  source?: { book?: string; narrator?: string };
}

export interface ContentEsma {
  sira?: number;
  arapca?: string;
  okunusu?: string;
  anlami?: string;
}

export interface ContentDua {
  kategori?: string;
  arapca?: string;
  anlami?: string;
}

// Will load the items of the day and of the prayer time; there are none yet.
export const useVaktinAyeti = (_: PrayerKey): { ayet: ContentVerse | null } => ({ ayet: null });
export const useVaktinHadisi = (_: PrayerKey): { hadis: ContentHadith | null } => ({ hadis: null });
export const useDailyEsma = (): { esma: ContentEsma | null } => ({ esma: null });
export const useDailyDua = (): { dua: ContentDua | null } => ({ dua: null });
