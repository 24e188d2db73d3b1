import { isRecord } from './json';

/** The defaults with all fields of a stored record that are of the same kind. */
export function likeDefaults<T extends object>(defaults: T, stored: unknown): T {
  if (!isRecord(stored)) return defaults;
  const fits = Object.entries(defaults).filter(([name, value]) => typeof stored[name] === typeof value);
  return { ...defaults, ...Object.fromEntries(fits.map(([name]) => [name, stored[name]])) };
}
