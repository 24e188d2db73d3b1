import { dateOfDay, dayNumber } from './dates.ts';

export type HijriDate = { year: number; month: number; day: number };

export const HIJRI_MONTHS = [
  'Muharrem',
  'Safer',
  'Rebiülevvel',
  'Rebiülahir',
  'Cemaziyelevvel',
  'Cemaziyelahir',
  'Recep',
  'Şaban',
  'Ramazan',
  'Şevval',
  'Zilkade',
  'Zilhicce',
] as const;

export const RAMADAN = 9;

const BEGINNING = dayNumber('0622-07-19');
const MEAN_MONTH_DAYS = 29.530588853;

const ummAlQura = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura-nu-latn', {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  timeZone: 'UTC',
});

// Months that begin later in Turkey than in the Umm al-Qura calendar. The official Turkish
// calendar comes out each autumn: compare it and add what differs.
const LATER_IN_TURKEY = [{ year: 1447, month: RAMADAN, days: 1 }];

/** The date in Mecca's calendar. */
export function fromUmmAlQura(day: number): HijriDate {
  const date: HijriDate = { year: 0, month: 0, day: 0 };
  for (const { type, value } of ummAlQura.formatToParts(new Date(dateOfDay(day)))) {
    if (type === 'year' || type === 'month' || type === 'day') date[type] = Number(value);
  }
  return date;
}

export function toHijri(date: string): HijriDate {
  const day = dayNumber(date);
  const hijri = fromUmmAlQura(day);
  const later = LATER_IN_TURKEY.find((m) => m.year === hijri.year && m.month === hijri.month);
  if (!later) return hijri;
  if (hijri.day > later.days) return { ...hijri, day: hijri.day - later.days };
  const lastOfMonthBefore = fromUmmAlQura(day - hijri.day);
  return { ...lastOfMonthBefore, day: lastOfMonthBefore.day + hijri.day };
}

/** Always in Turkish: the app recognises Ramadan by this month's name in every language. */
export const monthName = (hijri: HijriDate) => HIJRI_MONTHS[hijri.month - 1] ?? '';

export const hijriText = (hijri: HijriDate) => `${hijri.day} ${monthName(hijri)} ${hijri.year}`;

/** The day number on which a Hijri month begins. */
export function hijriMonthStart(year: number, month: number): number {
  const monthsBefore = (year - 1) * 12 + month - 1;
  // Mean months miss the true beginning by a few days, so look from the middle of the month.
  const middle = Math.floor(BEGINNING + monthsBefore * MEAN_MONTH_DAYS) + 14;
  return middle - toHijri(dateOfDay(middle)).day + 1;
}
