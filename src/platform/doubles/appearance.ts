import { useSyncExternalStore } from 'react';
import type { DeviceAppearance } from '../appearance';

const listeners = new Set<() => void>();
let reported: DeviceAppearance = 'light';
let actual: DeviceAppearance = 'light';

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export const useDeviceAppearance = () => useSyncExternalStore(subscribe, () => reported);
export const readDeviceAppearance = () => actual;

/** The device changes its appearance; `unnoticed`, as while the app is away, only a direct read tells. */
export function setDeviceAppearance(next: DeviceAppearance, { unnoticed = false } = {}): void {
  actual = next;
  if (!unnoticed) reported = next;
  listeners.forEach((listener) => listener());
}
