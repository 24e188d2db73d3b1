/** Marks by what they are on: a prayer of a day, a fast, a surah. */
export type Marks<T> = Readonly<Record<string, T>>;

export const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

/**
 * What becomes of two versions of one mark. `before` is what both had in common: whoever has changed it since, or taken
 * it back, is right. Where both have, `joinBoth` decides, and a mark counts for more than none.
 */
export function joinMark<T>(
  mine: T,
  theirs: T,
  before: T,
  joinBoth: (mine: NonNullable<T>, theirs: NonNullable<T>) => T = (one) => one,
): T {
  if (isSame(theirs, before)) return mine;
  if (isSame(mine, before)) return theirs;
  return mine && theirs ? joinBoth(mine, theirs) : (mine ?? theirs);
}

/** Joins two sets of marks, each mark by itself. */
export function joinMarks<T>(
  mine: Marks<T>,
  theirs: Marks<T>,
  before: Marks<T>,
  joinBoth?: (mine: NonNullable<T>, theirs: NonNullable<T>) => T,
): Record<string, T> {
  const names = Object.keys({ ...mine, ...theirs });
  const joined = names.map((name) => [name, joinMark<T | undefined>(mine[name], theirs[name], before[name], joinBoth)] as const);
  return Object.fromEntries(joined.filter((entry): entry is [string, T] => entry[1] !== undefined));
}

/** What was marked since; `less` tells what is new of a mark that has grown. */
export function marksSince<T>(
  before: Marks<T>,
  now: Marks<T>,
  less: (now: T, before: T) => T | undefined = (one) => one,
): Record<string, T> {
  const changed = Object.entries(now).filter(([name, mark]) => !isSame(mark, before[name]));
  const added = changed.map(([name, mark]) => [name, before[name] ? less(mark, before[name]) : mark] as const);
  return Object.fromEntries(added.filter((entry): entry is [string, T] => entry[1] !== undefined));
}

/** How one kind of record is joined, and what of it is new. */
export interface Joining<T> {
  /** `before` is what both had in common. */
  join: (mine: T, theirs: T, before: T) => T;
  /** What somebody has marked since, as a record of its own. */
  since: (before: T, now: T) => T;
}

export const newestFirst = <T extends { date: string }>(days: readonly T[]): T[] =>
  [...days].sort((a, b) => (a.date < b.date ? 1 : -1));
