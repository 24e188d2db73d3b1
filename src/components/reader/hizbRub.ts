/** Where another quarter of a hizb begins. */
export const shouldShowHizbDivider = (rub: number | undefined, rubBefore: number | undefined): boolean => !!rub && rub !== rubBefore;

const QUARTERS = ['', '¼ ', '½ ', '¾ '];

/** The word is the same in every language. */
export const getLabel = (hizb: number, rub: number): string => `${QUARTERS[(rub - 1) % 4]}Hizb ${hizb}`;
