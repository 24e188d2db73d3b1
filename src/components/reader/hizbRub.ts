import { i18n, type Translate } from '@/i18n';

/** Where another quarter of a hizb begins. */
export const shouldShowHizbDivider = (rub: number | undefined, rubBefore: number | undefined): boolean => !!rub && rub !== rubBefore;

const QUARTERS = ['', '¼ ', '½ ', '¾ '];

export const getLabel = (hizb: number, rub: number, t: Translate = i18n.t): string =>
  `${QUARTERS[(rub - 1) % 4]}${t('quran.hizb', { number: hizb })}`;
