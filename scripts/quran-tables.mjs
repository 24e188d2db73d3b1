// Writes the app's tables of the Quran's order: node scripts/quran-tables.mjs
import { readFileSync, writeFileSync } from 'node:fs';
import { JuzList, PageList } from 'quran-meta/hafs';

const VERSES = 6236;
const surahs = JSON.parse(readFileSync(new URL(import.meta.resolve('quran-json/dist/quran.json')), 'utf8'));

// Misspelt in the package.
const NAMES = { 21: 'Al-Anbiya', 42: 'Ash-Shura', 61: 'As-Saff', 93: 'Ad-Duha' };
const TITLES = { 14: 'إبراهيم', 76: 'الإنسان', 82: 'الانفطار', 84: 'الانشقاق' };

/** The package's lists have an empty entry before the first part and an end mark after the last. */
const firstVerses = (list) => list.filter((verse) => verse >= 1 && verse <= VERSES);

const tables = {
  verseCounts: surahs.map(({ verses }) => verses.length),
  surahNames: surahs.map(({ transliteration }, index) => NAMES[index + 1] ?? transliteration),
  surahTitles: surahs.map(({ name }, index) => TITLES[index + 1] ?? name),
  medinanSurahs: surahs.flatMap(({ type }, index) => (type === 'medinan' ? [index + 1] : [])),
  // The fourth juz begins at 3:92, in the package at 3:93.
  juzFirstVerses: firstVerses(JuzList).map((verse) => (verse === 386 ? 385 : verse)),
  pageFirstVerses: firstVerses(PageList),
};
const lines = Object.entries(tables).map(([name, values]) => `  ${JSON.stringify(name)}: ${JSON.stringify(values)}`);
writeFileSync(new URL('../src/constants/quranTables.json', import.meta.url), `{\n${lines.join(',\n')}\n}\n`);
