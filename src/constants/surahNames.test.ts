import { surahName } from './surahNames';

it("spells a surah's name as its reader does", () => {
  expect((['tr', 'en', 'de', 'fr', 'id', 'bn', 'ar', 'fa', 'ur'] as const).map((language) => surahName(62, language))).toEqual([
    'Cuma',
    "Al-Jumu'ah",
    "Al-Dschumu'a",
    "Al-Joumou'a",
    "Al-Jumu'ah",
    'আল-জুমুআ',
    'الجمعة',
    'جمعه',
    'الجمعہ',
  ]);
});
