import { createSignal } from '@/utils/signal';

const changed = createSignal<[offline: boolean]>();
let offline = false;

export function watchOffline(callback: (offline: boolean) => void): () => void {
  callback(offline);
  return changed.subscribe(callback);
}

export function reportOffline(next: boolean): void {
  offline = next;
  changed.emit(next);
}

export const isOnMobileData = jest.fn(async () => false);
