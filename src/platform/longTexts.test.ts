import AsyncStorage from '@react-native-async-storage/async-storage';
import type { KeyValueStorage } from './storage';

const MOST_BYTES = 2 * 1024 * 1024;

function restarted(): KeyValueStorage {
  let loaded!: KeyValueStorage;
  jest.isolateModules(() => {
    jest.doMock('@react-native-async-storage/async-storage', () => AsyncStorage);
    loaded = jest.requireActual<{ storage: KeyValueStorage }>('./storage').storage;
  });
  return loaded;
}

it('lays a long text into rows that Android can read back, and leaves none of them behind', async () => {
  const notes = `1${'🌙'.repeat(700_000)}`;
  await restarted().setItem('notes', notes);
  const rows = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  expect(Math.max(...rows.map(([, row]) => Buffer.byteLength(row!)))).toBeLessThan(MOST_BYTES);

  const storage = restarted();
  expect((await storage.getMany(['none', 'notes']))[1] === notes).toBe(true);
  await storage.setItem('notes', 'short');
  expect(await storage.getAllKeys()).toEqual(['notes']);
  await storage.setItem('notes', notes);
  expect((await storage.getItem('notes')) === notes).toBe(true);
  await restarted().removeItem('notes');
  expect(await storage.getAllKeys()).toEqual([]);
});

it('keeps what is written while the text before is still being removed', async () => {
  const storage = restarted();
  await storage.setItem('notes', 'old');
  await Promise.all([storage.removeItem('notes'), storage.setItem('notes', 'new')]);
  expect(await storage.getItem('notes')).toBe('new');
});
