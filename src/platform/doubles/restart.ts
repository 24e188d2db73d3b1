import { storage } from '@/platform/storage';
import * as dataCleared from '@/storage/dataCleared';
import * as lifecycle from './lifecycle';
import * as notifications from './notifications';
import * as secureStore from './secureStore';

/** Loads modules as a new start of the app does; what is on the device stays, and so do the controls of its doubles. */
export function loadAnew<T>(load: () => T): T {
  let loaded!: T;
  jest.isolateModules(() => {
    jest.doMock('@/platform/storage', () => ({ storage }));
    jest.doMock('@/platform/secureStore', () => secureStore);
    jest.doMock('@/platform/lifecycle', () => lifecycle);
    jest.doMock('@/platform/notifications', () => notifications);
    jest.doMock('@/storage/dataCleared', () => dataCleared);
    loaded = load();
  });
  return loaded;
}
