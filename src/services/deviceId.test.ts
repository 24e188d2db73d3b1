import { loadAnew } from '@/platform/doubles/restart';
import { secureStore } from '@/platform/doubles/secureStore';
import { storage } from '@/platform/storage';
import { getDeviceId } from './deviceId';

const KEY = '@kestrun_guest_uuid';

afterEach(() => storage.removeItem(KEY));

it('is made once, for all who ask at the first start, and kept', async () => {
  const [first, second] = await Promise.all([getDeviceId(), getDeviceId()]);
  expect(second).toBe(first);
  expect(await getDeviceId()).toBe(first);
  expect(await storage.getItem(KEY)).toBe(first);
});

it('is not to be had, rather than another, while the storage can’t be read', async () => {
  await storage.setItem(KEY, 'kept');
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  await expect(getDeviceId()).rejects.toThrow('busy');
  expect(await getDeviceId()).toBe('kept');
});

it('stays where the keystore has stopped working', async () => {
  await storage.setItem(KEY, 'kept');
  await storage.setItem('@kestrun_phone_mark_v1', 'mark');
  jest.mocked(secureStore.setItem).mockRejectedValue(new Error('broken'));
  expect(await loadAnew(() => jest.requireActual<{ getDeviceId: typeof getDeviceId }>('./deviceId').getDeviceId)()).toBe('kept');
});
