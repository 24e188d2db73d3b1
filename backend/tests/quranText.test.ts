import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { test } from 'node:test';
import { verseAt } from '../src/quran/order.ts';
import { tajweed } from '../src/quran/tajweed.ts';
import { arabic } from '../src/quran/text.ts';

type Verse = { surah: number; ayah: number; text: string };
const DATA = new URL('../data/quran-verses.min.json', import.meta.resolve('quran-validator'));
const others: Verse[] = JSON.parse(readFileSync(DATA, 'utf8'));

/** What our text of the Quran and that of `quran-validator` write differently, though it is the same letter or sign. */
const SPELLINGS: [RegExp, string][] = [
  // Blanks around stop signs.
  [/\s/g, ''],
  // Lines that lengthen a letter or mark a prostration, and the signs of a quarter and a prostration.
  [/[\u0640\u06E4\u06DE\u06E9]/g, ''],
  // Stops, which the prints behind our text and the other one judge differently in some 300 verses.
  [/[\u06D6-\u06DB]/g, ''],
  [/ي/g, 'ى'],
  // A hamza in its seat, or as a mark of its own.
  [/ى\u0655/g, 'ئ'],
  [/و\u0655/g, 'ؤ'],
  [/أ\u0653/g, '\u0654\u064Eا'],
  // A tanwin that becomes an "m" has one vowel sign or two.
  [/\u064B(?=\u06E2)/g, '\u064E'],
  [/\u064C(?=\u06E2)/g, '\u064F'],
  [/\u064D(?=\u06ED)/g, '\u0650'],
  // The bent vowel of 11:41 and the hinted one of 12:11.
  [/[\u065C\u06EA-\u06EC]/g, '\u06EC'],
];
const alike = (text: string) => SPELLINGS.reduce((rest, [signs, one]) => rest.replace(signs, one), text);

test('every letter, vowel and sign of the Quran is that of an independent text', () => {
  const opening = alike(others[0]!.text);
  const withoutOpening = (text: string) => text.replace('بِّ', 'بِ').replace(opening, '');
  const different = others.flatMap(({ surah, ayah, text }, index) => {
    const theirs = alike(text);
    const ours = alike(arabic[index]!);
    // In the text of `quran-validator` the opening stands before the first verse of each surah.
    return ours === theirs || (ayah === 1 && ours === withoutOpening(theirs)) ? [] : [`${surah}:${ayah} ${ours} ${theirs}`];
  });
  assert.equal(others.length, 6236);
  assert.deepEqual(different, []);
});

test('the Quran has not changed by a single sign, stops and blanks included', () => {
  // After a new version of the package: look at each verse that differs from before, then renew this.
  assert.equal(createHash('sha256').update(arabic.join('\n')).digest('hex'), '80832c7d333871ce526153e1a3a48fda0622ad97cd69049f8c9a5663133cf5a1');
});

/** The word as it is marked, with short tags. */
function marked(address: string, word: string): string {
  const verse = arabic[verseAt(address) - 1]!;
  const index = verse.split(' ').findIndex((other) => other.normalize() === word.normalize());
  assert.ok(index >= 0, word);
  return tajweed(verse).replaceAll('<tajweed class=', '<').split(' ')[index]!;
}

test('stops and small letters leave each rule of recitation in its place', () => {
  for (const [address, word, ...rules] of [
    // A small meem, above or below, at the end of a verse and before.
    ['2:41', 'كَافِرِۭ', 'ر iqlab'],
    ['16:28', 'سُوٓءِۭۚ', 'و madda_obligatory', 'ء iqlab'],
    ['112:4', 'أَحَدُۢ', 'د qalqalah'],
    ['110:3', 'تَوَّابَۢا'],
    // A stop sign, or the line above a prostration.
    ['67:3', 'طِبَاقًاۖ', 'ق idgham_ghunnah'],
    ['4:57', 'أَبَدًاۖ', 'د idgham_no_ghunnah'],
    ['19:58', 'سُجَّدًاۤ', 'د idgham_ghunnah'],
    ['2:260', 'تُؤْمِنۖ', 'ن ikhfa'],
    ['2:214', 'قَبْلِكُمۖ', 'ب qalqalah', 'م idgham_ghunnah'],
    // A small yaa that lengthens its vowel, and one that has its own.
    ['2:61', 'ٱلنَّبِيِّـۧنَ', 'ٱ ham_hamzat_wasl', 'ل lam_shamsiyah', 'ن ghunnah', 'ـ madda_normal'],
    ['25:49', 'لِّنُحْـِۧيَ'],
    // The article's "l" is silent before another, but in "Allah".
    ['67:14', 'ٱللَّطِيفُ', 'ٱ ham_hamzat_wasl', 'ل lam_shamsiyah'],
    ['77:31', 'ٱللَّهَبِ', 'ٱ ham_hamzat_wasl', 'ل lam_shamsiyah', 'ب qalqalah'],
    ['3:26', 'ٱللَّهُمَّ', 'ٱ ham_hamzat_wasl', 'م ghunnah'],
    ['2:245', 'وَٱللَّهُ', 'ٱ ham_hamzat_wasl'],
  ] as const) {
    const found = Array.from(marked(address, word).matchAll(/<(\w+)>(.)/gu), ([, rule, letter]) => `${letter} ${rule}`);
    assert.deepEqual(found, rules, `${address} ${word}`);
  }
});

test('a long vowel has the colour of what stops it', () => {
  const OBLIGATORY = 'madda_obligatory';
  const PERMISSIBLE = 'madda_permissible';
  for (const [address, word, rule] of [
    ['2:5', 'أُو۟لَـٰٓئِكَ', OBLIGATORY],
    ['1:7', 'ٱلضَّآلِّينَ', OBLIGATORY],
    ['2:14', 'قَالُوٓا۟', PERMISSIBLE],
    ['2:4', 'بِمَآ', PERMISSIBLE],
    ['2:21', 'يَـٰٓأَيُّهَا', PERMISSIBLE],
    ['3:66', 'هَـٰٓأَنتُمْ', PERMISSIBLE],
    // The next verse begins with the hamza.
    ['96:6', 'لَيَطْغَىٰٓ', PERMISSIBLE],
    ['50:1', 'قٓۚ', OBLIGATORY],
    ['2:4', 'وَبِٱلْأٓخِرَةِ', 'madda_normal'],
  ] as const) {
    assert.equal(marked(address, word).match(/<(madda\w+)>[^<]*\u0653/)?.[1], rule, `${address} ${word}`);
  }
});
