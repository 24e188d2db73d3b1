import { storage } from '@/platform/storage';
import { parseJson } from '@/utils/json';
import { createSignal } from '@/utils/signal';
import { createTaskQueue } from '@/utils/taskQueue';
import { onDataCleared } from './dataCleared';

export interface StoredRecord<T> {
  readonly key: string;
  /** The stored value, or the empty one if there is none or it makes no sense. Rejects when the storage can't be read. */
  read(): Promise<T>;
  /** The same at once, if the start has read it ahead. */
  peek(): T | undefined;
  /**
   * Reads, applies the change and writes, one change after another, so that no writer loses another's work.
   * Rejects, with the stored value untouched, when reading or writing fails.
   */
  update(change: (current: T) => T): Promise<T>;
  /**
   * The same for whoever knows only the stored form. A result that makes no sense to the record's owner changes nothing.
   */
  rewrite(change: (stored: unknown) => unknown): Promise<void>;
  /** Calls back with every value written here. */
  subscribe(listener: (value: T) => void): () => void;
}

interface Options<T> {
  key: string;
  /** Makes sense of what was stored, of whatever age or state; undefined when it can't. */
  parse: (stored: unknown) => T | undefined;
  empty: () => T;
}

const records = new Map<string, Pick<StoredRecord<unknown>, 'rewrite'>>();

/** The record under a key, also where the part of the app that owns it hasn't been opened yet. */
export const storedRecordAt = (key: string): Pick<StoredRecord<unknown>, 'rewrite'> =>
  records.get(key) ?? createStoredRecord<unknown>({ key, parse: (stored) => stored ?? undefined, empty: () => null });

/** One JSON record of the key-value store that more than one place writes. */
export function createStoredRecord<T>({ key, parse, empty }: Options<T>): StoredRecord<T> {
  const written = createSignal<[value: T]>();
  const inTurn = createTaskQueue();
  let generation = 0;

  const understand = (text: string | null): unknown => (text === null ? undefined : parseJson(text));
  const readStored = async (): Promise<unknown> => understand(await storage.getItem(key));
  const makeSenseOf = (stored: unknown) => (stored === undefined ? undefined : parse(stored)) ?? empty();
  const read = async () => makeSenseOf(await readStored());

  onDataCleared(key, () => {
    generation++;
    written.emit(empty());
  });

  const change = (next: (stored: unknown) => T | undefined): Promise<T> => {
    const asked = generation;
    return inTurn(async () => {
      if (asked !== generation) return empty();
      const stored = await readStored();
      const value = next(stored);
      if (value === undefined) return makeSenseOf(stored);
      if (asked !== generation) return empty();
      await storage.setItem(key, JSON.stringify(value));
      written.emit(value);
      return value;
    });
  };

  const record: StoredRecord<T> = {
    key,
    read,
    peek: () => {
      const text = storage.peek(key);
      return text === undefined ? undefined : makeSenseOf(understand(text));
    },
    update: (next) => change((stored) => next(makeSenseOf(stored))),
    rewrite: async (next) => {
      await change((stored) => parse(next(stored)));
    },
    subscribe: written.subscribe,
  };
  records.set(key, record);
  return record;
}
