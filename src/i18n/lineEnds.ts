import type { Translate } from './translate';

/** For languages with a blank before some marks: no line may begin with one. */
export function keepMarksAtWords(translate: Translate): Translate {
  const read = (...args: Parameters<Translate>) => {
    const text: unknown = translate(...args);
    return typeof text === 'string' ? text.replace(/ (?=[:;?!%»])/g, '\u00A0') : text;
  };
  return Object.assign(read, { language: translate.language, digits: translate.digits }) as Translate;
}
