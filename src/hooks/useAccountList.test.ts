import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useAccountList } from './useAccountList';

jest.mock('@/contexts/UserContext', () => ({ useUserState: () => ({ isLoggedIn: true }) }));
afterEach(() => jest.restoreAllMocks());

const PHONE = { id: 'a', lastActive: '2026-01-01T00:00:00Z' };

it.each([
  ['nothing', {}],
  ['no list', { devices: 'spoiled' }],
  ['a list of nothing that makes sense', { devices: [null, {}, { id: 'b' }] }],
])('a reply with %s is a failure, not an account without devices', async (_, data) => {
  const answer = (devices: unknown) =>
    jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(JSON.stringify({ success: true, data: devices })));
  answer(data);
  const { result } = await renderHook(() => useAccountList<typeof PHONE>('/auth/devices', 'devices', 'id', 'lastActive'));
  await waitFor(() => expect(result.current.state).toBe('failed'));
  expect(result.current.items).toBeUndefined();

  answer({ devices: [null, PHONE] });
  await act(() => result.current.load());
  expect(result.current).toMatchObject({ state: 'known', items: [PHONE] });
  answer({ devices: [] });
  await act(() => result.current.load());
  expect(result.current).toMatchObject({ state: 'known', items: [] });
});
