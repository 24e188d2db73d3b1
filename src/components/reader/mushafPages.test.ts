import type { ContentVerse } from '@/services/contentApi';
import { ALL_PAGES, pageOf, pagesOf, versesOn } from './mushafPages';
import { mushafTajweedColor } from './mushafTajweedColor';
import { beginsQuarter, groupBySurah } from './mushafText';

const verse = (sure_id: number, ayet_no: number, sayfa: number, rub = 1) => ({ sure_id, ayet_no, sayfa, cuz: 3, rub }) as ContentVerse;
/** The end of a surah and the beginning of the next, on pages in no order. */
const ayetler = [verse(2, 285, 49), verse(2, 286, 49), verse(3, 1, 50, 2), verse(3, 2, 50, 2), verse(3, 286, 76), verse(4, 1, 0)];

test('a surah or juz has the pages of its verses, a page all of the book', () => {
  expect(pagesOf(ayetler)).toEqual([49, 50, 76]);
  expect([ALL_PAGES[0], ALL_PAGES.at(-1)]).toEqual([1, 604]);
});

test('opens at the page of the verse, of the first with that number where no surah is named', () => {
  expect([pageOf(ayetler, 286, 3), pageOf(ayetler, 286, undefined), pageOf(ayetler, 9, 2), pageOf(ayetler, undefined, undefined)]).toEqual([
    76,
    49,
    undefined,
    undefined,
  ]);
});

test('a page counts for the verses of the reader; one that was turned to counts before they are loaded', () => {
  const numbers = (page: number, entryContext: 'surah' | 'page', loaded = ayetler) =>
    versesOn(page, { ayetler: loaded, entryContext }).map(({ sure_id, ayet_no }) => `${sure_id}:${ayet_no}`);
  expect(numbers(50, 'surah')).toEqual(['3:1', '3:2']);
  expect(numbers(604, 'surah')).toEqual([]);
  expect(numbers(604, 'page', [])).toHaveLength(4 + 5 + 6);
  expect(numbers(604, 'page', []).at(-1)).toBe('114:6');
});

test('the text of a page has a paragraph for each surah, and a basmala above those that begin, but for the first and the ninth', () => {
  const groups = groupBySurah([verse(8, 75, 187), verse(9, 1, 187), verse(9, 2, 187), verse(10, 1, 187)]);
  expect(groups.map(({ surah, verses, isOpening, hasBesmele }) => [surah, verses.length, isOpening, hasBesmele])).toEqual([
    [8, 1, false, false],
    [9, 2, true, false],
    [10, 1, true, true],
  ]);
  expect(groupBySurah([verse(1, 1, 1)])).toMatchObject([{ isOpening: true, hasBesmele: false }]);
  expect(ayetler.map((each) => beginsQuarter(each, ayetler))).toEqual([false, false, true, false, true, false]);
});

test.each([
  ['Idgham-Ghunnah', '#7B1FA2'],
  ['ikhfa_shafawi_x', '#E65100'],
  ['madda_obligatory_x', '#AD1457'],
  ['lam_shamsiyah', '#F57F17'],
  ['ham_hamzat_wasl', '#388E3C'],
  ['unheard', undefined],
  [undefined, undefined],
])('the rule %p has the colour %p', (name, color) => {
  expect(mushafTajweedColor(name, 'light')).toBe(color);
});
