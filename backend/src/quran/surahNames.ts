import type { Language } from '../http/language.ts';
import { wording } from '../texts/tables.ts';
import { surahTexts } from './text.ts';

/** Names in Latin letters are written for English readers: "sh" misleads all others. */
const SPELLINGS: Partial<Record<Language, [RegExp, string][]>> = {
  de: [
    [/Sh/g, 'Sch'],
    [/sh/g, 'sch'],
    [/Kh/g, 'Ch'],
    [/kh/g, 'ch'],
    [/J/g, 'Dsch'],
    [/jj?/g, 'dsch'],
    [/aw(?![aiuw])/g, 'au'],
    [/ay(?![aiuy])/g, 'ai'],
  ],
  fr: [
    [/Sh/g, 'Ch'],
    [/sh/g, 'ch'],
    [/U/g, 'Ou'],
    [/u/g, 'ou'],
  ],
};

const spelt = (text: string, language: Language): string =>
  (SPELLINGS[language] ?? []).reduce((rest, [letters, others]) => rest.replace(letters, others), text);

const replaced = (text: string, letters: Record<string, string>) =>
  text.replace(/./gu, (letter) => letters[letter] ?? letter);

/** As Urdu spells Arabic names: "الفاتحہ". */
const inUrdu = (name: string) =>
  replaced(name, { ة: 'ہ', ه: 'ہ', ي: 'ی', ى: 'یٰ', ك: 'ک', أ: 'ا', إ: 'ا' });

const PERSIAN_NAMES: Record<string, string> = { الرحمن: 'الرحمن', القيامة: 'قیامت' };

/** Persian leaves the article out, too: "فاتحه". */
const inPersian = (name: string) =>
  PERSIAN_NAMES[name] ??
  replaced(name.replace(/^ال/, ''), { ة: 'ه', ي: 'ی', ى: 'ی', ك: 'ک' }).replace(/^[أإ]/, 'ا');

/** German and French write neither the silent "h" nor an apostrophe at the beginning of a word. */
const plain = (name: string) =>
  name.replace(/(?<!\w)'/g, '').replace(/ah\b/g, 'a').replace(/^Ali /, 'Al ');

/** A surah's name as its reader writes it. */
export function surahName(surah: number, language: Language): string {
  const { turkish, latin, ...title } = surahTexts[surah - 1]!;
  // The title is in the genitive of "surah of".
  const arabic = title.arabic.replace(/إ$/, 'أ');
  switch (language) {
    case 'tr':
      return turkish;
    case 'ar':
      return arabic;
    case 'ur':
      return inUrdu(arabic);
    case 'fa':
      return inPersian(arabic);
    case 'de':
    case 'fr':
      return spelt(plain(latin), language).replace('Yousouf', 'Youssouf');
    default:
      return wording('surahs', String(surah), language).name ?? latin;
  }
}
