import { setImmediate as otherRequests } from 'node:timers/promises';
import { SURAH_COUNT, surahSpan } from './order.ts';
import { foldedTexts } from './search.ts';
import { TRANSLATION_LANGUAGES } from './translations.ts';
import { versesToRead } from './verses.ts';

/**
 * Does once, in small steps after the start, what would make the first search in a language or the
 * first reading of a long surah slow.
 */
export async function prepareQuran() {
  for (let surah = 1; surah <= SURAH_COUNT; surah++) {
    await otherRequests();
    versesToRead(surahSpan(surah), 'tr');
  }
  for (const language of ['ar', ...TRANSLATION_LANGUAGES] as const) {
    await otherRequests();
    foldedTexts(language);
  }
}
