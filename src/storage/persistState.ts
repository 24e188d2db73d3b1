import type { StoreApi } from 'zustand';
import { onBackground, onForeground } from '@/platform/lifecycle';
import { storage } from '@/platform/storage';
import { isRecord, parseJson } from '@/utils/json';
import { createTaskQueue } from '@/utils/taskQueue';
import { onDataCleared } from './dataCleared';

interface Options<S, K extends keyof S> {
  key: string;
  version: number;
  /** The fields that are kept. */
  keep: readonly K[];
  /** Makes sense of stored fields, of whatever version; what it leaves out keeps its initial value. */
  restore: (stored: Record<string, unknown>, version: number) => Partial<Pick<S, K>>;
  /** How long changes may gather before they are written; leaving the foreground writes at once. */
  delayMs?: number;
}

/**
 * Keeps a store's state over restarts, as `{state, version}` under one key.
 * Nothing is written before the stored state has been read: changes made until then are laid over it.
 * A state that can't be read is never written over; the next return to the foreground tries again.
 * Resolves once the state has been read, or the first try has failed.
 */
export function persistState<S, K extends keyof S>(
  store: StoreApi<S>,
  { key, version, keep, restore, delayMs = 0 }: Options<S, K>,
): Promise<void> {
  const early = new Set<K>();
  let ready = false;
  let restoring = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const inTurn = createTaskQueue();

  const write = () => {
    clearTimeout(timer);
    timer = undefined;
    const text = JSON.stringify({ state: Object.fromEntries(keep.map((name) => [name, store.getState()[name]])), version });
    inTurn(() => storage.setItem(key, text)).catch(() => undefined);
  };

  store.subscribe((state, previous) => {
    if (restoring) return;
    const changed = keep.filter((name) => state[name] !== previous[name]);
    if (changed.length === 0) return;
    if (!ready) {
      changed.forEach((name) => early.add(name));
    } else if (delayMs === 0) {
      write();
    } else {
      timer ??= setTimeout(write, delayMs);
    }
  });

  const load = async () => {
    const text = await storage.getItem(key);
    if (ready) return;
    const entry = text === null ? undefined : parseJson(text);
    if (isRecord(entry) && isRecord(entry.state)) {
      const stored = { ...restore(entry.state, typeof entry.version === 'number' ? entry.version : 0) };
      for (const name of early) delete stored[name];
      restoring = true;
      store.setState(stored as Partial<S>);
      restoring = false;
    }
    ready = true;
    if (early.size > 0) write();
  };

  onBackground(() => {
    if (timer) write();
  });
  onForeground(() => {
    if (!ready) load().catch(() => undefined);
  });
  onDataCleared(() => {
    clearTimeout(timer);
    timer = undefined;
    restoring = true;
    store.setState(store.getInitialState(), true);
    restoring = false;
  });

  return load().catch(() => undefined);
}
