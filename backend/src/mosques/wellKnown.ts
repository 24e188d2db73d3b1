import { rows } from '../places/places.ts';
import { metresBetween, searchedText, type Mosque, type MosqueSource } from './mosques.ts';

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
  named(words, from, most) {
    const found = wellKnownMosques.filter(({ name, address }) => {
      const text = searchedText(name, address);
      return words.split(' ').every((word) => text.includes(word));
    });
    return (from ? found.sort((a, b) => metresBetween(from, a) - metresBetween(from, b)) : found).slice(0, most);
  },
  get: (id) => wellKnownMosques.find((mosque) => mosque.id === id),
  isSelection: true,
};
