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

/** The value, if it is a text that isn't empty. */
export const readText = (value: unknown): string | undefined => (typeof value === 'string' && value ? value : undefined);

/**
 * The entries of a list that make sense. An empty list is an answer; undefined stands for one that is missing, or of which
 * nothing makes sense.
 */
export function entriesOf<T>(list: unknown, read: (entries: unknown[]) => T[]): T[] | undefined {
  if (!Array.isArray(list)) return undefined;
  const entries = read(list);
  return entries.length > 0 || list.length === 0 ? entries : undefined;
}
