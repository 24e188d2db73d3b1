import AsyncStorage from '@react-native-async-storage/async-storage';
import { Platform } from 'react-native';

// Android writes rows of any length but reads none above 2 MB, and notes on much of the Quran take more. So a long text
// lies in several rows, and the one under its own key tells how many.

/** In UTF-16 units, of which each takes up to three bytes. A browser has no such limit, nor writes several rows at once. */
const LONGEST_ROW = Platform.OS === 'web' ? Infinity : 500_000;

/** How many further rows each key has, if it was read or written since the start. */
const counts = new Map<string, number>();

/** The names of a key's further rows, without those before `first`. */
const rowsOf = (key: string, first = 0): string[] =>
  Array.from({ length: counts.get(key) ?? 0 }, (_, index) => `#${index} ${key}`).slice(first);

/** Removes all rows of the texts, also where nobody has read them since the start. */
export async function removeTexts(keys: readonly string[]): Promise<void> {
  // Both calls go out at once, so that whatever is written under these keys from now on stays.
  const [stored] = await Promise.all([AsyncStorage.getAllKeys(), AsyncStorage.multiRemove([...keys])]);
  const rows = stored.filter((row) => keys.includes(/^#\d+ (.*)$/s.exec(row)?.[1] ?? ''));
  if (rows.length > 0) await AsyncStorage.multiRemove(rows);
}

/** The whole text, out of what lies under its own key. */
export async function completeText(key: string, text: string | null): Promise<string | null> {
  const count = Number(/^#rows (\d+)$/.exec(text ?? '')?.[1] ?? 0);
  counts.set(key, count);
  return count > 0 ? (await AsyncStorage.multiGet(rowsOf(key))).map(([, row]) => row).join('') : text;
}

/** Writes all of them or none. */
export async function writeTexts(texts: readonly (readonly [key: string, text: string])[]): Promise<void> {
  const written = texts.map(([key, text]) => ({ key, text, rows: text.length > LONGEST_ROW ? split(text) : [] }));
  await AsyncStorage.multiSet(
    written.flatMap(({ key, text, rows }): [string, string][] => [
      [key, rows.length > 0 ? `#rows ${rows.length}` : text],
      ...rows.map((row, index): [string, string] => [`#${index} ${key}`, row]),
    ]),
  );
  const outdated = written.flatMap(({ key, rows }) => rowsOf(key, rows.length));
  for (const { key, rows } of written) counts.set(key, rows.length);
  if (outdated.length > 0) await AsyncStorage.multiRemove(outdated);
}

function split(text: string): string[] {
  const rows: string[] = [];
  for (let from = 0, to = 0; from < text.length; from = to) {
    to = from + LONGEST_ROW;
    // Half an emoji can't be stored.
    if (to < text.length && /[\uD800-\uDBFF]/.test(text[to - 1]!)) to--;
    rows.push(text.slice(from, to));
  }
  return rows;
}
