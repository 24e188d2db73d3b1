import { act, renderHook } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import { useCoachMarks } from './CoachMarks';

afterEach(async () => {
  jest.restoreAllMocks();
  await storage.removeMany(await storage.getAllKeys());
});

it('one tip is due at a time, and one that was dismissed never again, until all are reset', async () => {
  await storage.setMany([['@mosque_coach_search', '1'], ['@mosque_coach_navigate', 'true']]);
  const { result } = await renderHook(useCoachMarks);
  await act(async () => ['navigate', 'search', 'filter'].forEach(result.current.trigger));
  await act(async () => result.current.dismiss('filter'));
  expect(['search', 'filter', 'navigate'].filter(result.current.shouldShow)).toEqual(['search']);
  await act(async () => result.current.dismiss('search'));
  expect(result.current.activeCoachMark).toBeNull();

  const { result: nextVisit } = await renderHook(useCoachMarks);
  await act(async () => nextVisit.current.trigger('search'));
  expect(nextVisit.current.activeCoachMark).toBeNull();
  await act(nextVisit.current.resetAll);
  await act(async () => nextVisit.current.trigger('search'));
  expect([nextVisit.current.activeCoachMark, await storage.getAllKeys()]).toEqual(['search', []]);
});

it('no tip shows before the flags are read, and a broken store holds nothing up', async () => {
  let fail = (_: Error) => {};
  jest.spyOn(storage, 'getMany').mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
  jest.spyOn(storage, 'removeMany').mockRejectedValueOnce(new Error('broken'));
  const { result } = await renderHook(useCoachMarks);
  await act(async () => result.current.trigger('search'));
  expect(result.current.shouldShow('search')).toBe(false);
  await act(async () => fail(new Error('broken')));
  await act(result.current.resetAll);
  expect(result.current.shouldShow('search')).toBe(true);
});
