import type { Language } from '../http/language.ts';

/** Arabic in Latin letters is written for English readers: "sh" and "ee" mislead all others. */
const SPELLINGS: Partial<Record<Language, [RegExp, string][]>> = {
  de: [
    [/ee/g, 'i'],
    [/oo/g, 'u'],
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
    [/ee/g, 'i'],
    [/oo/g, 'u'],
    [/Sh/g, 'Ch'],
    [/sh/g, 'ch'],
    [/U/g, 'Ou'],
    [/u/g, 'ou'],
  ],
};

export const spelt = (text: string, language: Language): string =>
  (SPELLINGS[language] ?? []).reduce((rest, [letters, others]) => rest.replace(letters, others), text);
