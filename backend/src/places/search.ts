import { fold } from '../fold.ts';
import { remembered } from '../remembered.ts';
import { type Place, spellingsOf } from './places.ts';

const ARTICLE = 'ال';

/** Neither spaces nor the Arabic article count: people leave them out, or write them where we don't. */
function typed(words: string[]): string {
  const text = words.join('');
  return text.startsWith(ARTICLE) && text !== ARTICLE ? text.slice(ARTICLE.length) : text;
}

const wordsOf = (text: string) => fold(text).split(' ');

/** For each spelling what may be typed of it: the whole, and the rest from each further word on. */
const typedForms = remembered((place: Place) =>
  spellingsOf(place).map((spelling) => {
    const words = wordsOf(spelling);
    return words.map((_, index) => typed(words.slice(index)));
  }),
);

/** How well a place fits: 0 is best, undefined is not at all. */
function rank(place: Place, wanted: string): number | undefined {
  const forms = typedForms(place);
  if (forms.some(([whole]) => whole === wanted)) return 0;
  if (forms.some(([whole]) => whole!.startsWith(wanted))) return 1;
  if (forms.some((rests) => rests.some((rest) => rest.startsWith(wanted)))) return 2;
  // "istanbul" also brings its districts.
  if (place.country === 'TR' && typed(wordsOf(place.state)).startsWith(wanted)) return 3;
  return undefined;
}

/** The first place of exactly this name. */
export function placeNamed<T extends Place>(places: T[], text: string): T | undefined {
  const wanted = typed(wordsOf(text));
  return places.find((place) => typedForms(place).some(([whole]) => whole === wanted));
}

/** The best fits first; among equals the order of the list stays. */
export function searchPlaces<T extends Place>(places: T[], text: string, limit: number): T[] {
  const wanted = typed(wordsOf(text));
  if (!wanted) return [];
  const byRank: T[][] = [[], [], [], []];
  for (const place of places) {
    const fit = rank(place, wanted);
    if (fit !== undefined) byRank[fit]?.push(place);
  }
  return byRank.flat().slice(0, limit);
}
