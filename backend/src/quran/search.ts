import { fold } from '../fold.ts';
import { type Language, LANGUAGES } from '../http/language.ts';
import { remembered } from '../remembered.ts';
import { asTyped, inModernSpelling } from './modernSpelling.ts';
import { surahName } from './surahNames.ts';
import { arabic, surahTexts } from './text.ts';
import { translation, translationLanguage, type TranslationLanguage } from './translations.ts';
import { surah, surahMeaning, verse } from './verses.ts';

/** Takes up to 50 ms the first time. */
export const foldedTexts = remembered((language: TranslationLanguage | 'ar') =>
  language === 'ar' ? arabic.map(inModernSpelling) : translation(language).map(fold),
);

/** The meanings are in one language: "para" is money in Turkish, and in Malay the beginning of "The Prophets". */
const surahNames = remembered((language: Language) =>
  surahTexts.map((_, index) => {
    const names = LANGUAGES.map((spelling) => surahName(index + 1, spelling));
    return [...new Set([...names, surahMeaning(index + 1, language)].map(fold))];
  }),
);

/** Verses whose text in the reader's language has the words in it. */
export function searchVerses(text: string, language: Language, limit: number) {
  const wanted = fold(text);
  const found: ReturnType<typeof verse>[] = [];
  if (!wanted) return found;
  const textLanguage = translationLanguage(language) ?? 'ar';
  const texts = foldedTexts(textLanguage);
  const typed = asTyped(wanted);
  const isFound = (text: string) => (textLanguage === 'ar' ? typed.test(text) : text.includes(wanted));
  for (let index = 0; index < texts.length && found.length < limit; index++) {
    if (isFound(texts[index]!)) found.push(verse(index + 1, language));
  }
  return found;
}

/** Surahs by their name in any spelling, or by what the name means to the reader. */
export function searchSurahs(text: string, language: Language) {
  const wanted = fold(text);
  if (!wanted) return [];
  return surahNames(language).flatMap((names, index) =>
    names.some((name) => name.includes(wanted)) ? [surah(index + 1, language)] : [],
  );
}
