import { fold } from '../fold.ts';
import { type Place, spellingsOf } from './places.ts';

/** How well a place fits: 0 is best, undefined is not at all. */
function rank(place: Place, wanted: string): number | undefined {
  const spellings = spellingsOf(place);
  if (spellings.includes(wanted)) return 0;
  if (spellings.some((name) => name.startsWith(wanted))) return 1;
  if (spellings.some((name) => name.includes(` ${wanted}`))) return 2;
  // "istanbul" also brings its districts.
  if (place.country === 'TR' && fold(place.state).startsWith(wanted)) return 3;
  return undefined;
}

/** The first place of exactly this name. */
export function placeNamed<T extends Place>(places: T[], text: string): T | undefined {
  const wanted = fold(text);
  return places.find((place) => spellingsOf(place).includes(wanted));
}

/** The best fits first; among equals the order of the list stays. */
export function searchPlaces<T extends Place>(places: T[], text: string, limit: number): T[] {
  const wanted = fold(text);
  if (!wanted) return [];
  const byRank: T[][] = [[], [], [], []];
  for (const place of places) {
    const fit = rank(place, wanted);
    if (fit !== undefined) byRank[fit]?.push(place);
  }
  return byRank.flat().slice(0, limit);
}
