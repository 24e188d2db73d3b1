import { useSyncExternalStore } from 'react';
import { createSignal } from '@/utils/signal';
import type { DeviceAppearance } from '../appearance';

const changed = createSignal();
let reported: DeviceAppearance = 'light';
let actual: DeviceAppearance = 'light';

export const useDeviceAppearance = () => useSyncExternalStore(changed.subscribe, () => reported);
export const readDeviceAppearance = () => actual;

/** The device changes its appearance; `unnoticed`, as while the app is away, only a direct read tells. */
export function setDeviceAppearance(next: DeviceAppearance, { unnoticed = false } = {}): void {
  actual = next;
  if (!unnoticed) reported = next;
  changed.emit();
}
