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
