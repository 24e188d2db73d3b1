import { i18n } from '@/i18n';
import { type AdhanTab, findAdhans, highlightedAdhans } from './adhanList';
import { adhanTexts } from './soundTexts';

const find = (tab: AdhanTab, search = '', makam?: Parameters<typeof findAdhans>[0]['makam']) =>
  Object.fromEntries(
    findAdhans({ tab, search, makam, textsOf: (sound) => adhanTexts(i18n.t, sound) }).map(({ key, sounds }) => [key, sounds.map(({ id }) => id)]),
  );

beforeAll(() => i18n.changeLanguage('tr'));

it('lists all sounds by category', () => {
  const all = find('all');
  expect(Object.keys(all)).toEqual(['builtin', 'classic', 'modern', 'regional']);
  expect(all.builtin).toEqual(['adhan', 'medine', 'namazvakti', 'silent']);
  expect(all.classic).toEqual(['makkah', 'saudi_classic', 'saudi_soft', 'fajr_saudi']);
  expect(highlightedAdhans('all')[0]!.sounds.map(({ id }) => id)).toEqual(['medine', 'makkah', 'kuwait_modern']);
});

it('offers for the dawn what suits it, and never silence', () => {
  const dawn = Object.values(find('imsak')).flat();
  expect(dawn).toEqual(expect.arrayContaining(['adhan', 'fajr_saudi', 'saudi_calm']));
  expect(dawn).not.toContain('silent');
  expect(dawn).not.toContain('medine');
});

it.each([
  ['mısır güçlü', undefined, { regional: ['egypt_strong'] }],
  ['MISIR GUCLU', undefined, { regional: ['egypt_strong'] }],
  ['segah', undefined, { regional: ['lebanon_calm'] }],
  ['', 'other' as const, { builtin: ['namazvakti'] }],
  ['kuveyt', 'saba' as const, {}],
])('finds "%s" in makam %s', (search, makam, found) => {
  expect(find('ogle', search, makam)).toEqual(found);
});
