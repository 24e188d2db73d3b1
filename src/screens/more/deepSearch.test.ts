import { i18n } from '@/i18n';
import { deepSearch } from './deepSearch';
import { gridEntries } from './entries';

it.each([
  ['kandil', 'HolyDays'],
  ['bayram', 'HolyDays'],
  ['yer imi', 'Bookmarks'],
  ['iftar', 'Calendar'],
])('who looks for "%s" is led to %s', async (query, screen) => {
  await i18n.changeLanguage('tr');
  const found = deepSearch(query, { grid: gridEntries(i18n.t, 'light'), sections: [] }, i18n.t, 'light');
  expect(found.grid.map((entry) => entry.screen)).toContain(screen);
});
