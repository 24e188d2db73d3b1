/** Marks by what they are on: a prayer of a day, a fast, a surah. */
export type Marks<T> = Readonly<Record<string, T>>;

export const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b);

type Both<T> = (mine: NonNullable<T>, theirs: NonNullable<T>) => T;
/** What one mark has beyond another; nothing if that has it all. */
type Less<T> = (now: NonNullable<T>, before: NonNullable<T>) => T | undefined;

/**
 * What becomes of two versions of one mark. `before` is what both had in common: whoever has changed it since, or taken
 * it back, is right. Where both have, `joinBoth` decides, and a mark counts for more than none. With `less`, what one has
 * taken back of a mark stays so while the other adds to it.
 */
export function joinMark<T>(mine: T, theirs: T, before: T, joinBoth: Both<T> = (one) => one, less?: Less<T>): T {
  if (isSame(theirs, before)) return mine;
  if (isSame(mine, before)) return theirs;
  const leftOf = (one: T, other: T) => {
    if (!one || !before || !less) return one;
    const takenBack = other ? less(before, other) : before;
    return takenBack ? less(one, takenBack) : one;
  };
  const [own, others] = [leftOf(mine, theirs), leftOf(theirs, mine)];
  return own && others ? joinBoth(own, others) : ((own ?? others) as T);
}

/** Joins two sets of marks, each mark by itself. */
export function joinMarks<T>(
  mine: Marks<T>,
  theirs: Marks<T>,
  before: Marks<T>,
  joinBoth?: Both<T | undefined>,
  less?: Less<T | undefined>,
): Record<string, T> {
  const names = Object.keys({ ...mine, ...theirs });
  const joined = names.map(
    (name) => [name, joinMark<T | undefined>(mine[name], theirs[name], before[name], joinBoth, less)] as const,
  );
  return Object.fromEntries(joined.filter((entry): entry is [string, T] => entry[1] !== undefined));
}

/** What was marked since `before`; `less` tells what is new of a mark that has grown. */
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
  /** What somebody has marked since `before`, as a record of its own. */
  since: (before: T, now: T) => T;
}

export const newestFirst = <T extends { date: string }>(days: readonly T[]): T[] =>
  [...days].sort((a, b) => (a.date < b.date ? 1 : -1));
