import { estimateHijriDate, type EstimatedHijriDate, TURKISH_HIJRI_MONTHS } from './hijriDates';

const RAMADAN = 9;
const UNKNOWN = 'Bilinmiyor';

/** The months as the fasting tracker names them, in Turkish whatever the language. */
export const HIJRI_MONTHS = TURKISH_HIJRI_MONTHS;

export function getHijriDate(date: Date): EstimatedHijriDate {
  const estimate = estimateHijriDate(date);
  return { ...estimate, monthName: HIJRI_MONTHS[estimate.month - 1] ?? UNKNOWN };
}

/** A guess by `estimateHijriDate`, for when the backend hasn't told whether it is Ramadan. */
export const isRamadanMonth = (date: Date): boolean => estimateHijriDate(date).month === RAMADAN;

export function getRamadanDay(date: Date): number | null {
  const { month, day } = estimateHijriDate(date);
  return month === RAMADAN ? day : null;
}
