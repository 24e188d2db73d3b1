import { storage } from '@/platform/storage';
import { parseJson } from '@/utils/json';
import { createSignal } from '@/utils/signal';
import { createTaskQueue } from '@/utils/taskQueue';
import { onDataCleared } from './dataCleared';

export interface StoredRecord<T> {
  readonly key: string;
  /** The stored value, or the empty one if there is none or it makes no sense. Rejects when the storage can't be read. */
  read(): Promise<T>;
  /**
   * Reads, applies the change and writes, one change after another, so that no writer loses another's work.
   * Rejects, with the stored value untouched, when reading or writing fails.
   */
  update(change: (current: T) => T): Promise<T>;
  /** Calls back with every value written here. */
  subscribe(listener: (value: T) => void): () => void;
}

interface Options<T> {
  key: string;
  /** Makes sense of what was stored, of whatever age or state; undefined when it can't. */
  parse: (stored: unknown) => T | undefined;
  empty: () => T;
}

/** One JSON record of the key-value store that more than one place writes. */
export function createStoredRecord<T>({ key, parse, empty }: Options<T>): StoredRecord<T> {
  const written = createSignal<[value: T]>();
  const inTurn = createTaskQueue();
  let generation = 0;

  const read = async (): Promise<T> => {
    const text = await storage.getItem(key);
    return (text === null ? undefined : parse(parseJson(text))) ?? empty();
  };

  onDataCleared(key, () => {
    generation++;
    written.emit(empty());
  });

  return {
    key,
    read,
    update(change) {
      const asked = generation;
      return inTurn(async () => {
        if (asked !== generation) return empty();
        const next = change(await read());
        if (asked !== generation) return empty();
        await storage.setItem(key, JSON.stringify(next));
        written.emit(next);
        return next;
      });
    },
    subscribe: written.subscribe,
  };
}
