import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { pressAlertButton, shownAlerts } from '@/platform/doubles/alerts';
import { createPlainBackend } from '@/platform/doubles/plainBackend';
import { storage } from '@/platform/storage';
import { saveTokenPair } from '@/services/account/sessionTokens';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { DeviceDataScreen } from './DeviceDataScreen';
import { ProfileScreen } from './ProfileScreen';
import { SyncSettingsScreen } from './SyncSettingsScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

const settle = () => act(() => jest.advanceTimersByTimeAsync(2000));

it('where an account gives nothing back, nothing is called backed up, and "Delete All" promises no copy', async () => {
  jest.useFakeTimers({ now: new Date('2026-02-03T12:00:00+03:00') });
  const { answer } = createPlainBackend();
  let isReachable = false;
  globalThis.fetch = async (url, init) => {
    if (!isReachable) throw new TypeError('Network request failed');
    return answer(new Request(String(url), { ...init, signal: undefined }));
  };
  const account = { email: 'ayse@example.org', password: 'secret' };
  await answer(new Request('http://localhost/api/v1/auth/register', { method: 'POST', body: JSON.stringify(account) }));
  await saveTokenPair(account.email, account.email);
  await storage.setItem('@kestrun_user_profile', JSON.stringify({ id: 'member 0', isGuest: false, createdAt: '2026-01-01T00:00:00Z' }));
  await storage.setItem('@kestrun_selected_language', 'en');
  useBookmarkStore.getState().addBookmark({ surahNumber: 2, verseNumber: 255, surahName: '', arabicText: '', note: 'mine' });
  await render(
    <AppProviders>
      <DeviceDataScreen />
      <SyncSettingsScreen />
      <ProfileScreen />
    </AppProviders>,
  );
  await settle();
  const askToDelete = async () => {
    await fireEvent.press(screen.getByRole('button', { name: 'Delete All' }));
    const { message } = shownAlerts[0]!;
    await act(async () => pressAlertButton('Delete'));
    await settle();
    return message;
  };

  // Until the backend has answered, the app believes that it gives records back. "Delete All" asks it before it deletes.
  isReachable = true;
  expect(await askToDelete()).toContain('brings it back');
  expect(screen.getByText("Your records couldn't be saved to your account. Nothing was deleted.")).toBeTruthy();
  expect(useBookmarkStore.getState().bookmarks).toMatchObject([{ note: 'mine' }]);

  expect(screen.getAllByText('Your account has no backup of this device yet.')).toHaveLength(2);
  expect(screen.queryByText(/^Cloud(?! settings)|is backed up|^Last/)).toBeNull();
  expect(await askToDelete()).toContain('cannot be undone');
  expect(useBookmarkStore.getState().bookmarks).toEqual([]);
  jest.useRealTimers();
});
