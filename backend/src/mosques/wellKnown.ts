import { rows } from '../places/places.ts';
import type { Mosque, MosqueSource } from './mosques.ts';

/** Well-known mosques written down by hand: what there is without a service. */
export const wellKnownMosques: Mosque[] = rows('mosques.tsv').map(
  ([id = '', name = '', address = '', latitude, longitude]) => ({
    id,
    name,
    address,
    latitude: Number(latitude),
    longitude: Number(longitude),
  }),
);

export const wellKnown: MosqueSource = {
  around: async () => wellKnownMosques,
  all: () => wellKnownMosques,
  isSelection: true,
};
