import { act, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { storage } from '@/platform/storage';
import { useProgressStore } from '@/stores/progressStore';
import { CalendarScreen } from './calendar/CalendarScreen';
import { StreakDetailScreen } from './quran/StreakDetailScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}), useRoute: () => ({}) }));

const log = { date: '2026-03-10', versesRead: 30, pagesRead: 3, minutesRead: 6, sessionsCount: 1, readingMinutes: 6, listeningMinutes: 0 };

test.each([
  ['the calendar', CalendarScreen, 'Tuesday, 10 March', 'Wednesday, 11 March'],
  ['what was read today', StreakDetailScreen, '30 verses · 3 pages · 6 min', "You haven't started reading today"],
])('who has left %s open sees the new day in the morning', async (_, Screen, evening, morning) => {
  jest.useFakeTimers({ now: new Date('2026-03-10T22:00:00Z') });
  globalThis.fetch = (async () => ({ ok: false, json: async () => ({}) })) as unknown as typeof fetch;
  await storage.setItem('@kestrun_selected_language', 'en');
  await render(
    <AppProviders>
      <Screen />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  await act(() => useProgressStore.setState({ dailyLogs: [log] }));
  expect(screen.getByText(evening)).toBeOnTheScreen();

  await act(leaveApp);
  jest.setSystemTime(new Date('2026-03-11T08:00:00Z'));
  await act(returnToApp);
  expect(screen.getByText(morning)).toBeOnTheScreen();
  expect(screen.queryByText(evening)).toBeNull();
});
