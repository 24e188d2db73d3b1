import type { PrayerKey } from '@/utils/prayerNames';

// Named as the backend names them.

/** 0 for no prostration, 1 obligatory, any other recommended. */
export type SecdeType = number;

export interface ContentVerse {
  /** Its number in the whole Quran. */
  id: number;
  sure_id: number;
  sure_adi: string;
  ayet_no: number;
  /** Like every Arabic text it may come with markup. */
  arapca: string;
  /** With the rules of recitation marked. */
  arabic_tajweed?: string;
  /** In Latin letters; some replies call it "okunusu". */
  okunus?: string;
  okunusu?: string;
  meal: string;
  /** Who wrote "meal", where that isn't the translation of the first row in the reader's list. */
  cevirmen?: string;
  /** The other translations. */
  [translation: `meal_${string}`]: string | undefined;
  cuz: number;
  sayfa: number;
  hizb?: number;
  /** The quarter of a hizb, counted through from 1 to 240. */
  rub?: number;
  secde?: boolean;
  secde_type?: SecdeType;
  /** Recitations by the reciter's id. */
  ses?: Record<string, string>;
  /** One commentary, or several by their source. */
  tefsir?: string | Record<string, string>;
}

export interface ContentSurah {
  id: number;
  /** In the reader's language, whatever the field says. */
  adi_turkce: string;
  latin?: string;
  adi_arapca: string;
  inis_yeri: string;
  ayet_sayisi: number;
  nuzul_sirasi: number;
  anlam_tr: string;
}

export interface ContentSurahDetail {
  surah: ContentSurah;
  verses: ContentVerse[];
}

export interface ContentJuz {
  number: number;
  startSurah: number;
  startVerse: number;
  endSurah: number;
  endVerse: number;
}

export interface ContentWord {
  sure_id: number;
  ayet_no: number;
  /** From 1 on within the verse. */
  pozisyon: number;
  arapca: string;
  okunusu?: string;
  anlam?: string;
}

export interface ContentHadith {
  id: number;
  text: string;
  arabic?: string;
  source: { book: string; narrator: string; number?: number };
}

export interface ContentDua {
  id: number;
  baslik: string;
  kategori: string;
  arapca: string;
  okunusu: string;
  anlami: string;
}

export interface ContentEsma {
  id: number;
  /** From 1 to 99. */
  sira: number;
  arapca: string;
  okunusu: string;
  anlami: string;
  aciklama: string;
}

export interface ContentTopic {
  id: number;
  ad: string;
  kategori: string;
  ayet_sayisi: number;
}

export interface ContentTopicCategory {
  kategori: string;
}

export interface ContentTopicDetail extends ContentTopic {
  ayetler: { sure_id: number; ayet_baslangic: number; ayet_bitis: number }[];
}

export interface ContentSearchCategory {
  icon: string;
  name: string;
}

export interface ContentSearchResult {
  verses: ContentVerse[];
  surahs: ContentSurah[];
  /** The language in which verses were searched, if they were. */
  meal_dili?: string;
}

export interface DailyContentBundle {
  ayet: ContentVerse;
  hadis: ContentHadith;
  dua: ContentDua;
  esma: ContentEsma;
}

export interface VerseBatchItem {
  /** "2026-1-5": without zeros. */
  date: string;
  vakit: PrayerKey;
}

export interface VerseBatchEntry {
  meal: string;
  /** Surah and verse, in words for the reader. */
  kaynak: string;
}

export interface ContentMushafIndex {
  pages: unknown[];
}
