import { act, renderHook, waitFor } from '@testing-library/react-native';
import { storage } from '@/platform/storage';
import { fetchRamadanInfo } from '@/services/holyDays';
import { announceDataCleared } from '@/storage/dataCleared';
import { OrucumProvider, useOrucum } from './OrucumContext';

jest.mock('@/services/holyDays');
const backendSays = jest.mocked(fetchRamadanInfo);

const KEY = '@kestrun_orucum_state';
const stored = async () => JSON.parse((await storage.getItem(KEY)) ?? 'null');
const start = async () => {
  const app = await renderHook(useOrucum, { wrapper: OrucumProvider });
  await waitFor(() => expect(app.result.current.fastingDays).toHaveLength(30));
  return app;
};

beforeEach(async () => {
  backendSays.mockReset().mockResolvedValue({ isRamadan: false });
  await storage.removeItem(KEY);
});

it('goes on with Ramadan, stays off for who switches it off, and goes off with its end', async () => {
  backendSays.mockResolvedValue({ isRamadan: true });
  const first = await start();
  await waitFor(() => expect(first.result.current.isOrucumActive).toBe(true));
  await act(() => first.result.current.toggleOrucum());
  await waitFor(async () => expect(await stored()).toMatchObject({ active: false, wasRamadan: true }));
  await first.unmount();

  const second = await start();
  await waitFor(() => expect(second.result.current.isRamadan).toBe(true));
  expect(second.result.current.isOrucumActive).toBe(false);
  await act(() => second.result.current.toggleOrucum());
  await waitFor(() => expect(second.result.current.isOrucumActive).toBe(true));
  await second.unmount();

  backendSays.mockResolvedValue({ isRamadan: false });
  const third = await start();
  await waitFor(async () => expect(await stored()).toMatchObject({ active: false, wasRamadan: false }));
  await waitFor(() => expect(third.result.current.isOrucumActive).toBe(false));
});

it('keeps the first list of days, which would begin anew with each start', async () => {
  const { result } = await start();
  await waitFor(async () => expect(await stored()).toMatchObject({ active: false, days: result.current.fastingDays }));
});

it('leaves a voluntary fast alone', async () => {
  await storage.setItem(KEY, JSON.stringify({ active: true, days: [] }));
  const { result } = await start();
  await waitFor(() => expect(backendSays).toHaveBeenCalled());
  expect(result.current.isOrucumActive).toBe(true);
});

it('believes the place more than the backend', async () => {
  let answer = (_: { isRamadan: boolean }) => {};
  backendSays.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const { result } = await start();
  await act(() => result.current.setRamadanFromApi(true));
  await act(async () => answer({ isRamadan: false }));
  await waitFor(() => expect(result.current).toMatchObject({ isOrucumActive: true, isRamadan: true }));
});

it('never writes over a record that it could not read', async () => {
  const kept = JSON.stringify({ active: true, wasRamadan: true, days: [{ day: 1, status: 'missed', date: '2026-02-19' }] });
  await storage.setItem(KEY, kept);
  const failing = jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('busy'));
  const { result } = await start();
  await act(() => result.current.toggleOrucum());
  await waitFor(() => expect(result.current.isOrucumActive).toBe(true));
  failing.mockRestore();
  expect(await storage.getItem(KEY)).toBe(kept);
});

it('begins anew when the user deletes their data', async () => {
  await storage.setItem(KEY, JSON.stringify({ active: true, days: [] }));
  const { result } = await start();
  await act(() => result.current.markDayMissed(2));
  await waitFor(() => expect(result.current.completedDaysCount).toBe(13));
  await act(async () => {
    await storage.removeItem(KEY);
    announceDataCleared();
  });
  expect(result.current).toMatchObject({ isOrucumActive: false, completedDaysCount: 14 });
  expect(await stored()).toBeNull();
});
