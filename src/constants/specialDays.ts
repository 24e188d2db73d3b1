import type { TranslationKey } from '@/i18n';

export type SpecialDayType = 'kandil' | 'holy_day' | 'special' | 'bayram';

export interface SpecialDay {
  id: string;
  nameKey: TranslationKey;
  /** From 1, as the day. */
  hijriMonth: number;
  hijriDay: number;
  type: SpecialDayType;
  notifications: Record<'eve' | 'day', { titleKey: TranslationKey; bodyKey: TranslationKey }>;
}

type Texts = Extract<TranslationKey, `specialDays.${string}.name`> extends `specialDays.${infer Name}.name` ? Name : never;

const day = (id: string, texts: Texts, hijriMonth: number, hijriDay: number, type: SpecialDayType): SpecialDay => ({
  id,
  nameKey: `specialDays.${texts}.name`,
  hijriMonth,
  hijriDay,
  type,
  notifications: {
    eve: { titleKey: `specialDays.${texts}.eveTitle`, bodyKey: `specialDays.${texts}.eveBody` },
    day: { titleKey: `specialDays.${texts}.dayTitle`, bodyKey: `specialDays.${texts}.dayBody` },
  },
});

/** The religious days that the Hijri calendar fixes; no two share a date. */
export const SPECIAL_DAYS: readonly SpecialDay[] = [
  day('regaib', 'regaib', 7, 1, 'kandil'),
  day('mirac', 'mirac', 7, 27, 'kandil'),
  day('berat', 'berat', 8, 15, 'kandil'),
  day('kadir', 'kadir', 9, 27, 'holy_day'),
  day('tasua', 'tasua', 1, 9, 'holy_day'),
  day('asure', 'asure', 1, 10, 'holy_day'),
  day('mevlid', 'mevlid', 3, 12, 'kandil'),
  // In this reckoning Ramadan always has 30 days.
  day('arefe_ramazan', 'arefeRamazan', 9, 30, 'special'),
  day('ramazan_bayrami', 'ramazanBayrami', 10, 1, 'bayram'),
  day('terviye', 'terviye', 12, 8, 'special'),
  day('arefe_kurban', 'arefeKurban', 12, 9, 'special'),
  day('kurban_bayrami', 'kurbanBayrami', 12, 10, 'bayram'),
];
