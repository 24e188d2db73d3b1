import type { Translate } from './translate';

const BEGINS_IN_LATIN = /^[^A-Za-zÀ-ɏ\u0600-\u06FF\d]*[A-Za-zÀ-ɏ][^]*[\u0600-\u06FF]/;

/**
 * For a language that is written from the right. Phones and browsers let a text run as its first letter does:
 * a name in Latin letters there would turn the whole line around.
 */
export function readFromRight(translate: Translate): Translate {
  const read = (...args: Parameters<Translate>) => {
    const text: unknown = translate(...args);
    return typeof text === 'string' && BEGINS_IN_LATIN.test(text) ? `\u200F${text}` : text;
  };
  return Object.assign(read, { language: translate.language, digits: translate.digits }) as Translate;
}
