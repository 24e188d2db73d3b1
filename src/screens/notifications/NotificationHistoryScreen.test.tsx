import { act, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { storage } from '@/platform/storage';
import { NotificationHistoryScreen } from './NotificationHistoryScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

test('a history that cannot be read is not called an empty one', async () => {
  jest.useFakeTimers();
  globalThis.fetch = () => new Promise(() => {});
  await storage.setItem('@kestrun_selected_language', 'en');
  await storage.setItem('@kestrun_notification_history', '{}');
  await render(
    <AppProviders>
      <NotificationHistoryScreen />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('Error loading history')).toBeOnTheScreen();
  expect(screen.queryByText('0')).toBeNull();
});

test('times are written as everywhere in the app', async () => {
  jest.useFakeTimers({ now: new Date('2026-03-09T20:00Z') });
  globalThis.fetch = () => new Promise(() => {});
  await storage.setItem('@kestrun_selected_language', 'ms');
  await storage.setItem('@kestrun_notification_history', JSON.stringify([{ id: '1', type: 'prayer_time', title: 'Maghrib', body: '', sentAt: '2026-03-09T19:15:00Z' }]));
  await render(
    <AppProviders>
      <NotificationHistoryScreen />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(screen.getByText('19:15')).toBeOnTheScreen();
});
