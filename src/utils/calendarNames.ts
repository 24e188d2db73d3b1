import { i18n, type Translate, type TranslationKey } from '@/i18n';

export const MONTH_KEYS = [
  ['months.january', 'monthsShort.jan'],
  ['months.february', 'monthsShort.feb'],
  ['months.march', 'monthsShort.mar'],
  ['months.april', 'monthsShort.apr'],
  ['months.may', 'monthsShort.may'],
  ['months.june', 'monthsShort.jun'],
  ['months.july', 'monthsShort.jul'],
  ['months.august', 'monthsShort.aug'],
  ['months.september', 'monthsShort.sep'],
  ['months.october', 'monthsShort.oct'],
  ['months.november', 'monthsShort.nov'],
  ['months.december', 'monthsShort.dec'],
] as const satisfies readonly (readonly [TranslationKey, TranslationKey])[];

const DAY_KEYS = [
  ['days.sunday', 'daysShort.sun'],
  ['days.monday', 'daysShort.mon'],
  ['days.tuesday', 'daysShort.tue'],
  ['days.wednesday', 'daysShort.wed'],
  ['days.thursday', 'daysShort.thu'],
  ['days.friday', 'daysShort.fri'],
  ['days.saturday', 'daysShort.sat'],
] as const satisfies readonly (readonly [TranslationKey, TranslationKey])[];

const HIJRI_MONTH_COUNT = 12;

// A component hands over its own `t`: otherwise the compiler keeps the name after a change of language.

const nameOf = (keys: readonly (readonly [TranslationKey, TranslationKey])[], part: 0 | 1) => {
  return (index: number, t: Translate = i18n.t): string => (keys[index] ? t(keys[index][part]) : '');
};

/** Months count from 0, weekdays from Sunday; one that doesn't exist has no name. */
export const getMonthName = nameOf(MONTH_KEYS, 0);
/** A month's name within a date, where French writes it small. */
export const getMonthInDate = (index: number, t: Translate): string =>
  t.language === 'fr' ? getMonthName(index, t).toLowerCase() : getMonthName(index, t);

/**
 * "27 May", or "27 May 2026", as the language writes it. The date is read in UTC. Put together here: a phone that writes it by itself
 * names Persian days by Iran's own calendar, whatever it is asked for.
 */
export function dateInWords(date: Date, t: Translate, withYear = false): string {
  const [day, month] = [date.getUTCDate(), getMonthInDate(date.getUTCMonth(), t)];
  return withYear ? t('dates.full', { day, month, year: date.getUTCFullYear() }) : t('dates.day', { day, month });
}

export const getMonthShortName = nameOf(MONTH_KEYS, 1);
export const getDayName = nameOf(DAY_KEYS, 0);
export const getDayShortName = nameOf(DAY_KEYS, 1);

/** Hijri months count from 1. */
export function getHijriMonthName(month: number, t: Translate = i18n.t): string {
  const isMonth = Number.isInteger(month) && month >= 1 && month <= HIJRI_MONTH_COUNT;
  return (isMonth && t(`hijriMonths.${month}` as TranslationKey)) || t('unknown');
}

type NameList = ArrayLike<string> & Iterable<string>;

/** Looks like a list, but reads each name at the moment it is asked for, in the language of that moment. */
function namesAsList(length: number, nameAt: (index: number) => string): NameList {
  const list = {
    length,
    *[Symbol.iterator]() {
      for (let index = 0; index < length; index++) yield nameAt(index);
    },
  };
  for (let index = 0; index < length; index++) {
    Object.defineProperty(list, index, { get: () => nameAt(index), enumerable: true });
  }
  return list;
}

export const HIJRI_MONTHS = namesAsList(HIJRI_MONTH_COUNT, (index) => getHijriMonthName(index + 1));
export const MONTHS_TR = namesAsList(MONTH_KEYS.length, (index) => getMonthName(index));
export const MONTHS_SHORT_TR = namesAsList(MONTH_KEYS.length, (index) => getMonthShortName(index));
export const DAYS_TR = namesAsList(DAY_KEYS.length, (index) => getDayName(index));
export const DAYS_SHORT_TR = namesAsList(DAY_KEYS.length, (index) => getDayShortName(index));
