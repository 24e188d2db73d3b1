import { isRecord } from './json';

/** The defaults with all fields of a stored record that are of the same kind. */
export function likeDefaults<T extends object>(defaults: T, stored: unknown): T {
  if (!isRecord(stored)) return defaults;
  const fits = Object.entries(defaults).filter(([name, value]) => typeof stored[name] === typeof value);
  return { ...defaults, ...Object.fromEntries(fits.map(([name]) => [name, stored[name]])) };
}

const isLike = (value: unknown, usual: unknown) =>
  value !== null && typeof value === typeof usual && Array.isArray(value) === Array.isArray(usual);

/** The stored fields over their defaults, with those that the defaults don't know. One whose default is null may be anything. */
export function overDefaults<T extends object>(defaults: Readonly<T>, stored: unknown): T {
  if (!isRecord(stored)) return { ...defaults };
  const usual = defaults as Record<string, unknown>;
  const fitting = Object.entries(stored).filter(([name, value]) => (usual[name] ?? null) === null || isLike(value, usual[name]));
  return { ...defaults, ...Object.fromEntries(fitting) };
}
