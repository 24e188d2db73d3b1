import { readFileSync } from 'node:fs';
import type { Mosque, MosqueSource } from './mosques.ts';

/** Well-known mosques written down by hand: what there is without a service. */
export const wellKnownMosques: Mosque[] = readFileSync(
  new URL('../../data/mosques.tsv', import.meta.url),
  'utf8',
)
  .trimEnd()
  .split('\n')
  .map((line) => line.split('\t'))
  .map(([id = '', name = '', address = '', latitude, longitude]) => ({
    id,
    name,
    address,
    latitude: Number(latitude),
    longitude: Number(longitude),
  }));

export const wellKnown: MosqueSource = {
  around: async () => wellKnownMosques,
  all: () => wellKnownMosques,
};
