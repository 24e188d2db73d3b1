import { registerPushToken, sendScheduleHeartbeat } from './pushRegistration';

const reply = (body: object) => ({ json: async () => body }) as Response;
const register = (token: string) => registerPushToken('device', token, 'android');

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

it('tells the backend once, however many ask at the same time or shortly after', async () => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => reply({ success: true, data: { kept: 1 } }));
  expect(await Promise.all([register('a'), register('b')])).toEqual([{ kept: 1 }, { kept: 1 }]);
  await register('a');
  expect(fetch).toHaveBeenCalledTimes(1);
  expect(JSON.parse(String(fetch.mock.calls[0]?.[1]?.body))).toMatchObject({ pushToken: 'a', latitude: 0, longitude: 0 });

  jest.advanceTimersByTime(5000);
  await register('a');
  expect(fetch).toHaveBeenCalledTimes(2);
});

it('fails with what the backend says, and then tries again', async () => {
  const fetch = jest.spyOn(globalThis, 'fetch');
  fetch.mockResolvedValueOnce(reply({ success: false, error: { message: 'unknown device' } }));
  await expect(register('c')).rejects.toThrow('unknown device');
  fetch.mockResolvedValueOnce(reply({ success: true, data: 'kept' }));
  expect(await register('c')).toBe('kept');
});

it.each([
  [[503, 503, 503], 3],
  [[404], 1],
  [[503, 200], 2],
])('tells of the plan again while the backend is in trouble, but not after a refusal: %j', async (statuses, expected) => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => ({ status: statuses[fetch.mock.calls.length - 1] }) as Response);
  void sendScheduleHeartbeat('device', 'adhan');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetch).toHaveBeenCalledTimes(expected);
});
