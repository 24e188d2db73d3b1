import { renderHook } from '@testing-library/react-native';
import { useSpecialDayNotifications } from './useSpecialDayNotifications';

afterEach(() => jest.useRealTimers());

it('answers for the day on which it is asked', async () => {
  jest.useFakeTimers({ now: new Date('2026-05-24T23:59') });
  const { current: days } = (await renderHook(useSpecialDayNotifications)).result;
  const upcoming = (span?: number) => days.getUpcoming(span).map(({ specialDay }) => specialDay.id);
  expect(days.checkTodaySpecialDay()).toBeNull();
  expect(days.checkTomorrowSpecialDay()?.id).toBe('terviye');
  expect(upcoming(2)).toEqual(['terviye', 'arefe_kurban']);

  jest.setSystemTime(new Date('2026-05-27T00:01'));
  expect(days.getTodayHijriDate()).toEqual({ year: 1447, month: 12, day: 10 });
  expect(days.checkTodaySpecialDay()?.id).toBe('kurban_bayrami');
  expect(days.checkTomorrowSpecialDay()).toBeNull();
  expect(upcoming()).toEqual(['kurban_bayrami', 'tasua', 'asure']);
});
