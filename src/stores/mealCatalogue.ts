import type { ContentVerse } from '@/services/contentApi/records';

/** A Turkish translation of the Quran. */
export interface MealConfig {
  key: string;
  label: string;
  shortLabel: string;
  author: string;
  description: string;
  /** Where a verse carries it. */
  field: 'meal' | `meal_${string}`;
  /** Among the first that are offered. */
  popular: boolean;
}

const byTranslator = (key: string, name: string, author: string, description: string, popular = false): MealConfig => ({
  key,
  label: name,
  shortLabel: name,
  author,
  description,
  field: `meal_${key}`,
  popular,
});

export const MEAL_CONFIGS: readonly [MealConfig, MealConfig, ...MealConfig[]] = [
  {
    key: 'diyanet_vakfi',
    label: 'Diyanet Vakfı',
    shortLabel: 'D. Vakfı',
    author: 'Diyanet Vakfı',
    description: 'Resmi Diyanet meali — en yaygın kullanılan çeviri',
    field: 'meal',
    popular: true,
  },
  byTranslator('elmalili', 'Elmalılı Hamdi Yazır', 'Elmalılı Muhammed Hamdi Yazır', 'Metne sıkı sıkıya bağlı, klasik üsluplu çeviri', true),
  {
    key: 'diyanet_isleri',
    label: 'Diyanet İşleri',
    shortLabel: 'D. İşleri',
    author: 'Diyanet İşleri Başkanlığı',
    description: 'Diyanet İşleri Başkanlığı çevirisi',
    field: 'meal_diyanet_isleri',
    popular: true,
  },
  byTranslator('hasan_basri_cantay', 'Hasan Basri Çantay', 'Hasan Basri Çantay', 'Açıklamaları parantez içinde veren çeviri'),
  byTranslator('omer_nasuhi_bilmen', 'Ömer Nasuhi Bilmen', 'Ömer Nasuhi Bilmen', 'Eski Türkçenin ağırbaşlı diliyle yazılmış çeviri'),
  byTranslator('suleyman_ates', 'Süleyman Ateş', 'Prof. Dr. Süleyman Ateş', 'Günümüz Türkçesiyle, sade anlatımlı çeviri'),
  byTranslator('suat_yildirim', 'Suat Yıldırım', 'Prof. Dr. Suat Yıldırım', 'Anlamı öne alan, akıcı çeviri'),
  byTranslator('ali_bulac', 'Ali Bulaç', 'Ali Bulaç', 'Söz dizimine yakın duran çeviri'),
];

/** The translations that a verse carries; the backend may name who wrote the main one. */
export function mealsIn(verse: Partial<ContentVerse> | undefined): MealConfig[] {
  const name = verse?.cevirmen;
  return MEAL_CONFIGS.filter(({ field }) => field === 'meal' || verse?.[field]?.trim()).map((meal) =>
    name && meal.field === 'meal' ? { ...meal, label: name, shortLabel: name, author: '', description: '' } : meal,
  );
}

export const POPULAR_MEALS = MEAL_CONFIGS.filter(({ popular }) => popular);
export const OTHER_MEALS = MEAL_CONFIGS.filter(({ popular }) => !popular);
export const MEAL_CONFIG_MAP: ReadonlyMap<string, MealConfig> = new Map(MEAL_CONFIGS.map((meal) => [meal.key, meal]));

/** The verse in a translation; in the first one where it lacks that. */
export function getMealFieldValue(verse: Partial<ContentVerse>, key: string): string {
  const text: unknown = verse[MEAL_CONFIG_MAP.get(key)?.field ?? 'meal'];
  return typeof text === 'string' && text.trim() ? text : (verse.meal ?? '');
}
