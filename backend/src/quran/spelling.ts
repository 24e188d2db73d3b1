import type { Language } from '../http/language.ts';

/** Names in Latin letters are written for English readers: "sh" misleads all others. */
const SPELLINGS: Partial<Record<Language, [RegExp, string][]>> = {
  de: [
    [/Sh/g, 'Sch'],
    [/sh/g, 'sch'],
    [/Kh/g, 'Ch'],
    [/kh/g, 'ch'],
    [/J/g, 'Dsch'],
    [/jj?/g, 'dsch'],
    [/aw(?![aiuw])/g, 'au'],
    [/ay(?![aiuy])/g, 'ai'],
  ],
  fr: [
    [/Sh/g, 'Ch'],
    [/sh/g, 'ch'],
    [/U/g, 'Ou'],
    [/u/g, 'ou'],
  ],
};

export const spelt = (text: string, language: Language): string =>
  (SPELLINGS[language] ?? []).reduce((rest, [letters, others]) => rest.replace(letters, others), text);
