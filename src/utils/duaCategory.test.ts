import { i18n } from '@/i18n';
import { getLocalizedDuaCategory } from './duaCategory';

it.each([
  ['Sabah Akşam', 'Morning & Evening'],
  ['İstiğfar', 'Repentance'],
  ['Sıkıntı', 'Distress'],
  ["Kur'an", 'Quran'],
  ['Yatsı Duası', 'Yatsı Duası'],
])('shows the category %s as %s', async (category, name) => {
  await i18n.changeLanguage('en');
  expect(getLocalizedDuaCategory(category)).toBe(name);
});

it.each([null, true])('names no category for %s', (category) => {
  expect(getLocalizedDuaCategory(category as never)).toBe('');
});
