import { createStore } from 'zustand';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { storage } from '@/platform/storage';
import { announceDataCleared } from './dataCleared';
import { persistState } from './persistState';

interface Settings {
  size: number;
  meal: string;
}

const persisted = async (delayMs?: number) => {
  const store = createStore<Settings>()(() => ({ size: 1, meal: 'first' }));
  const loaded = persistState(store, {
    key: 'settings',
    version: 1,
    keep: ['size', 'meal'],
    restore: (stored) => stored as Partial<Settings>,
    delayMs,
  });
  return { store, loaded };
};
const stored = async () => JSON.parse((await storage.getItem('settings')) ?? 'null')?.state;
const settled = () => new Promise((resolve) => setTimeout(resolve, 5));

afterEach(async () => {
  jest.restoreAllMocks();
  await storage.removeItem('settings');
});

it('lays changes made before the read over what was stored', async () => {
  await storage.setItem('settings', JSON.stringify({ state: { size: 5, meal: 'kept' }, version: 1 }));
  const { store, loaded } = await persisted();
  store.setState({ size: 9 });
  await loaded;
  await settled();
  expect(store.getState()).toEqual({ size: 9, meal: 'kept' });
  expect(await stored()).toEqual({ size: 9, meal: 'kept' });
});

it('never writes over a state that it failed to read, and reads it on the next return', async () => {
  await storage.setItem('settings', JSON.stringify({ state: { size: 5, meal: 'kept' }, version: 1 }));
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  const { store, loaded } = await persisted();
  await loaded;
  store.setState({ size: 9 });
  await settled();
  expect(await stored()).toEqual({ size: 5, meal: 'kept' });
  returnToApp();
  await settled();
  expect(store.getState()).toEqual({ size: 9, meal: 'kept' });
});

it('writes gathered changes when the app is left, and none after the data was cleared', async () => {
  const { store, loaded } = await persisted(60_000);
  await loaded;
  store.setState({ size: 2 });
  expect(await stored()).toBeUndefined();
  leaveApp();
  await settled();
  expect(await stored()).toEqual({ size: 2, meal: 'first' });

  store.setState({ size: 3 });
  await storage.removeItem('settings');
  announceDataCleared();
  leaveApp();
  await settled();
  expect(await stored()).toBeUndefined();
  expect(store.getState().size).toBe(1);
});
