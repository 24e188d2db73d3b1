import { storage } from '@/platform/storage';

/** Whoever holds a record in memory, or is the only one to write it. */
interface Keeper {
  /** Writes what has gathered; rejects unless all is stored. */
  save(): Promise<unknown>;
  /** Writes what has gathered, and nothing from then on: changes wait. */
  pause(): Promise<unknown>;
  /** Takes what is stored now in place of what it held. */
  resume(): Promise<unknown>;
}

const keepers = new Map<string, Keeper>();

export const addKeeper = (key: string, keeper: Keeper): void => void keepers.set(key, keeper);

const keepersOf = (keys: readonly string[]) => keys.map((key) => keepers.get(key)).filter((keeper) => keeper !== undefined);

export type Texts = ReadonlyMap<string, string | null>;

async function readTexts(keys: readonly string[]): Promise<Texts> {
  const texts = await storage.getMany(keys);
  return new Map(keys.map((key, index) => [key, texts[index] ?? null]));
}

/** Several records as they are now, with what hasn't been written yet. */
export async function readRecords(keys: readonly string[]): Promise<Texts> {
  await Promise.all(keepersOf(keys).map((keeper) => keeper.save()));
  return readTexts(keys);
}

/** Changes several records at once, all of them or none; whoever holds one takes the new one. */
export async function replaceRecords(
  keys: readonly string[],
  change: (texts: Texts) => readonly (readonly [key: string, text: string])[],
): Promise<void> {
  const held = keepersOf(keys);
  const pauses = await Promise.allSettled(held.map((keeper) => keeper.pause()));
  try {
    const failed = pauses.find((pause) => pause.status === 'rejected');
    if (failed) throw failed.reason;
    await storage.setMany(change(await readTexts(keys)));
  } finally {
    await Promise.allSettled(held.map((keeper) => keeper.resume()));
  }
}
