import { act, renderHook } from '@testing-library/react-native';
import { useEffect as mockUseEffect } from 'react';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { useProgressStore } from '@/stores/progressStore';
import { createReadingVisit } from './readingVisit';
import { useReadingVisit } from './useReadingVisit';

let mockFocused = true;
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ isFocused: () => mockFocused }),
  useFocusEffect(effect: () => () => void) {
    const isFocused = mockFocused;
    mockUseEffect(() => (isFocused ? effect() : undefined), [effect, isFocused]);
  },
}));

const minutes = (count: number) => act(() => jest.advanceTimersByTime(count * 60_000));

test('time counts as reading only while the reader is before the eyes', async () => {
  jest.useFakeTimers({ now: new Date('2026-03-01T10:00:00Z') });
  const visit = createReadingVisit('surah');
  visit.report(2, 5, { sayfa: 2, cuz: 1 });
  const { rerender, unmount } = await renderHook(() => useReadingVisit(visit, false));
  await minutes(1);
  await act(leaveApp);
  await minutes(10);
  await act(returnToApp);
  await minutes(2);

  // Another screen comes to lie above the reader, and the app is left and opened there.
  mockFocused = false;
  await rerender(undefined);
  await act(leaveApp);
  await act(returnToApp);
  await minutes(20);
  await unmount();
  expect(useProgressStore.getState().todayLog().minutesRead).toBe(3);
});
