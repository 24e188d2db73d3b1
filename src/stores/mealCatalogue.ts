import type { ContentVerse } from '@/services/contentApi/records';

/** A Turkish translation of the Quran. */
export interface MealConfig {
  key: string;
  label: string;
  shortLabel: string;
  author: string;
  description: string;
  /** The field of a verse that holds this translation. */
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

export const POPULAR_MEALS = MEAL_CONFIGS.filter(({ popular }) => popular);
export const OTHER_MEALS = MEAL_CONFIGS.filter(({ popular }) => !popular);
export const MEAL_CONFIG_MAP: ReadonlyMap<string, MealConfig> = new Map(MEAL_CONFIGS.map((meal) => [meal.key, meal]));

/** A text of the backend's, unless it is blank or none at all. */
function textIn(verse: Partial<ContentVerse> | undefined, field: MealConfig['field'] | 'cevirmen'): string | undefined {
  const text: unknown = verse?.[field];
  return typeof text === 'string' && text.trim() ? text : undefined;
}

/** Those of the translations that a verse carries; the backend may name who wrote the main one. */
export const mealsIn = (verse: Partial<ContentVerse> | undefined, meals: readonly MealConfig[]): MealConfig[] =>
  meals
    .filter(({ field }) => field === 'meal' || textIn(verse, field))
    .map((meal) => {
      const name = meal.field === 'meal' && textIn(verse, 'cevirmen');
      return name ? { ...meal, label: name, shortLabel: name, author: '', description: '' } : meal;
    });

/** The verse in a translation; in the first one where it lacks that. */
export const getMealFieldValue = (verse: Partial<ContentVerse>, key: string): string =>
  textIn(verse, MEAL_CONFIG_MAP.get(key)?.field ?? 'meal') ?? verse.meal ?? '';
