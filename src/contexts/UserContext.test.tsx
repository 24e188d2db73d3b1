import { act, renderHook } from '@testing-library/react-native';
import { phone, resetNotifications } from '@/platform/doubles/notifications';
import { clearSecureStore } from '@/platform/doubles/secureStore';
import { storage } from '@/platform/storage';
import { UserProvider, useUserState } from './UserContext';

afterEach(async () => {
  resetNotifications();
  clearSecureStore();
  await storage.removeMany(await storage.getAllKeys());
});

it('a phone set up from another asks at once whether it may notify: it would never call otherwise', async () => {
  await storage.setItem('@kestrun_phone_mark_v1', 'of the old phone');
  const { result } = await renderHook(useUserState, { wrapper: UserProvider });
  await act(() => new Promise((resolve) => setTimeout(resolve, 50)));
  expect(result.current).toMatchObject({ isGuest: true, isLoading: false });
  expect(phone).toMatchObject({ timesAsked: 1, permission: 'granted' });
});
