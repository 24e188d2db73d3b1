import { storage } from '@/platform/storage';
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
  const listeners = new Set<(value: T) => void>();
  let queue: Promise<unknown> = Promise.resolve();
  let generation = 0;

  const read = async (): Promise<T> => {
    const text = await storage.getItem(key);
    return (text === null ? undefined : parse(parseJson(text))) ?? empty();
  };
  const tell = (value: T) => listeners.forEach((listener) => listener(value));

  onDataCleared(() => {
    generation++;
    tell(empty());
  });

  return {
    key,
    read,
    update(change) {
      const asked = generation;
      const run = queue.then(async () => {
        if (asked !== generation) return empty();
        const next = change(await read());
        if (asked !== generation) return empty();
        await storage.setItem(key, JSON.stringify(next));
        tell(next);
        return next;
      });
      queue = run.catch(() => undefined);
      return run;
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

/** The parsed text, or undefined where it is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
