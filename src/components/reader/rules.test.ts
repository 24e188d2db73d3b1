import { i18n } from '@/i18n';
import type { ContentVerse } from '@/services/contentApi';
import { bookmarkOf } from './bookmarkOf';
import { getCollectionDisplayName } from './collections';
import { getLabel, shouldShowHizbDivider } from './hizbRub';
import { nextUnitName } from './nextUnit';
import { cutNote } from './noteLength';
import { headerMetaOf } from './surahFacts';
import { citationOf } from './useVerseActions';
import { prostrationOf } from './prostrationOf';

const verse = (fields: Partial<ContentVerse>) => ({ sure_id: 2, sure_adi: 'Bakara', ayet_no: 2, arapca: '', ...fields }) as ContentVerse;
const t = i18n.t;

beforeAll(() => i18n.changeLanguage('en'));

test.each([
  [{ sure_id: 7, ayet_no: 206 }, 1, 2],
  [{ sure_id: 7, ayet_no: 206, secde: false }, 0, 0],
  [{ sure_id: 7, ayet_no: 206, secde: true, secde_type: 2 }, 1, 2],
  [{ sure_id: 7, ayet_no: 205 }, 0, 0],
  [{ sure_id: 22, ayet_no: 18, secde: true }, 1, 2],
  [{ sure_id: 22, ayet_no: 77, secde: true }, 0, 2],
  [{ sure_id: 38, ayet_no: 24, secde: true }, 1, 0],
])('%j is a prostration of kind %i to a Hanafi, of kind %i to others', (fields, hanafi, others) => {
  expect([prostrationOf(verse(fields), 'hanafi'), prostrationOf(verse(fields), 'shafi')]).toEqual([hanafi, others]);
});

test('a quarter of a hizb is announced where it begins', () => {
  expect([5, 6, 7, 8].map((rub) => getLabel(2, rub))).toEqual(['Hizb 2', '¼ Hizb 2', '½ Hizb 2', '¾ Hizb 2']);
  expect([shouldShowHizbDivider(5, 4), shouldShowHizbDivider(5, undefined), shouldShowHizbDivider(5, 5), shouldShowHizbDivider(undefined, 4)])
    .toEqual([true, true, false, false]);
});

test('the way on ends with the last surah, juz and page', () => {
  const at = (entryContext: 'surah' | 'juz' | 'page', contextId: number, nameEn?: string) =>
    nextUnitName({ entryContext, contextId, currentSurahNumber: contextId, nextSurahInfo: nameEn ? ({ nameEn } as never) : undefined }, t);
  expect([at('surah', 113, 'An-Nas'), at('surah', 113), at('surah', 114, 'x')]).toEqual(['An-Nas', undefined, undefined]);
  expect([at('juz', 29), at('juz', 30), at('page', 603), at('page', 604)]).toEqual(['Juz 30', undefined, 'Page 604', undefined]);
});

test('the header names two surahs, and of more the first and the last', () => {
  const of = (...names: string[]) => headerMetaOf(names.map((sure_adi) => verse({ sure_adi }))).surahNames;
  expect([of(), of('A', 'A', 'B'), of('A', 'B', 'C')]).toEqual(['', 'A · B', 'A — C']);
});

test('a verse goes out without its markup', () => {
  const marked = verse({ arapca: ` <tajweed class="madda">ذَٰ</tajweed>لِكَ ` });
  expect(citationOf(marked, 'That')).toBe('ذَٰلِكَ\n\nThat\n\n— Bakara 2:2');
  expect(citationOf(marked, '')).toBe('ذَٰلِكَ\n\n— Bakara 2:2');
  expect(bookmarkOf(verse({ arapca: `<b>${'ا'.repeat(99)}</b>بت` })).arabicText).toBe(`${'ا'.repeat(99)}ب`);
});

test('a note that is too long ends in no half emoji', () => {
  expect(cutNote('a'.repeat(501))).toHaveLength(500);
  expect(cutNote(`${'a'.repeat(499)}🌙`)).toBe('a'.repeat(499));
});

test('only the default collections are translated', () => {
  const named = (isDefault: boolean) => getCollectionDisplayName({ name: 'favorites', isDefault } as never, t);
  expect([named(true), named(false)]).toEqual(['Favorites', 'favorites']);
});
