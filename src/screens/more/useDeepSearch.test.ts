import { renderHook } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { gridEntries } from './entries';
import { useDeepSearch } from './useDeepSearch';

it.each([
  ['kandil', 'HolyDays'],
  ['bayram', 'HolyDays'],
  ['yer imi', 'Bookmarks'],
  ['iftar', 'Calendar'],
])('who looks for "%s" is led to %s', async (query, screen) => {
  await i18n.changeLanguage('tr');
  const { result } = await renderHook(() => useDeepSearch(query, { grid: gridEntries(i18n.t, 'light'), sections: [] }, 'light'));
  expect(result.current.grid.map((entry) => entry.screen)).toContain(screen);
});
