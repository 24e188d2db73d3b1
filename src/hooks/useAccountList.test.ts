/*
 * Checks how the list hook tells a broken reply from an empty one, with the contexts mocked and
 * fetch answering in the backend's envelope. One rendered hook goes from failure to a usable list
 * to an empty list by way of `refresh`.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useAccountList } from './useAccountList';

jest.mock('@/contexts/LanguageContext', () => ({ useLanguage: () => ({ language: 'tr', isLoaded: true }) }));
jest.mock('@/contexts/UserContext', () => ({ useUserState: () => ({ isLoggedIn: true }) }));
afterEach(() => jest.restoreAllMocks());

const PHONE = { id: 'a', lastActive: '2026-01-01T00:00:00Z' };

it.each([
  ['nothing', {}],
  ['no list', { devices: 'spoiled' }],
  ['a list of nothing that makes sense', { devices: [null, {}, { id: 'b' }] }],
])('a reply with %s is a failure, not an account without devices', async (_, data) => {
  // Builds a new Response for each call, since a body can be read only once.
  const answer = (devices: unknown) =>
    jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response(JSON.stringify({ success: true, data: devices })));
  answer(data);
  const { result } = await renderHook(() => useAccountList<typeof PHONE>('/auth/devices', 'devices', 'id', 'lastActive'));
  await waitFor(() => expect(result.current.error).not.toBeNull());
  expect(result.current.answer).toBeNull();

  answer({ devices: [null, PHONE] });
  await act(() => result.current.refresh());
  expect(result.current).toMatchObject({ error: null, answer: [PHONE] });
  // An empty list is a proper answer, unlike one whose entries were all unusable.
  answer({ devices: [] });
  await act(() => result.current.refresh());
  expect(result.current).toMatchObject({ error: null, answer: [] });
});
