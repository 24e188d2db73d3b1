import { act, renderHook } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { phone, resetNotifications } from '@/platform/doubles/notifications';
import { DEFAULT_NOTIFICATION_PREFERENCES as DEFAULTS } from '@/services/pushRegistration';
import { useNotifications } from './useNotifications';

/** A backend that keeps what it is sent, until it refuses. */
const backend = { preferences: null as unknown, refuses: false, asked: [] as string[] };

beforeEach(async () => {
  jest.useFakeTimers();
  Object.assign(backend, { preferences: null, refuses: false, asked: [] });
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, { method = '', body } = {}) => {
    backend.asked.push(`${method} ${String(address).split('/notifications/')[1]?.split('/')[0]}`);
    if (method === 'PUT') backend.preferences = JSON.parse(String(body));
    const success = !backend.refuses && (method !== 'GET' || backend.preferences !== null);
    return { json: async () => ({ success, data: backend.preferences }) } as Response;
  });
  await i18n.changeLanguage('en');
});
afterEach(() => {
  resetNotifications();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

it('asks nothing of the backend when the user wants no notifications', async () => {
  phone.answer = 'denied';
  const { result } = await renderHook(useNotifications);
  backend.asked = [];
  expect(await act(() => result.current.registerForPushNotifications())).toBe(false);
  expect(result.current).toMatchObject({ error: 'Notification Permission Required', isRegistered: false, isLoading: false });
  expect(backend.asked).toEqual([]);
});

it('registers with the usual preferences, and stays registered until the backend has let go', async () => {
  const { result } = await renderHook(useNotifications);
  expect(await act(() => result.current.registerForPushNotifications())).toBe(true);
  expect(result.current).toMatchObject({ isRegistered: true, preferences: DEFAULTS });

  backend.refuses = true;
  expect(await act(() => result.current.unregister())).toBe(false);
  expect(result.current.isRegistered).toBe(true);
  backend.refuses = false;
  expect(await act(() => result.current.unregister())).toBe(true);
  expect(result.current).toMatchObject({ isRegistered: false, preferences: null });
});
