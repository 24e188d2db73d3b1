import { HOLY_DAY_VERSE_MAP } from '@/constants/holyDayNames';
import { useLocation } from '@/contexts/LocationContext';
import { type Translate, useTranslation } from '@/i18n';
import { formatHolyDayDate, getDaysUntil, getLocalizedHolyDayName, type HolyDay, isHolyDayType } from '@/services/holyDays';
import { awaitsMoon, parseHijriText } from '@/utils/hijriDates';
import { isoDate } from '@/utils/isoDate';
import { getTodayInTimezone } from '@/utils/timezone';
import { DAY_MS, hourNow } from '@/utils/wallClock';
import { useEverySecond } from './useEverySecond';
import { useUpcomingHolyDays } from './useHolyDays';
import { useToday } from './useToday';

/** A greeting for today or tomorrow, in the app's language. */
export interface HolyDaySlide {
  id: string;
  /** That of the holy day, or "cuma" for a Friday. */
  type: string;
  title: string;
  subtitle: string;
  typeBadge: string;
  message: string;
  /** Empty where none is known to suit the day. */
  verse: string;
  daysUntil: number;
  daysLabel: string;
  /** Of six digits, for the shared picture. */
  accentColor: string;
  appName: string;
  /** YYYY-MM-DD */
  gregorianDate: string;
}

const ACCENTS: Readonly<Record<string, string>> = {
  kandil: '#DDD6FE',
  bayram: '#A7F3D0',
  ramazan: '#99F6E4',
  arefe: '#FED7AA',
  ozel: '#FDE68A',
  mubarek: '#C7D2FE',
  cuma: '#BFDBFE',
};

/** The part that all slides have, whatever they are for. */
function describe(type: string, date: string, daysUntil: number, t: Translate) {
  return {
    type,
    subtitle: formatHolyDayDate(date, t),
    daysUntil,
    daysLabel: daysUntil > 1 ? t('holyDaySlider.daysCount', { count: daysUntil }) : t(daysUntil === 0 ? 'holyDaySlider.daysToday' : 'holyDaySlider.daysTomorrow'),
    accentColor: ACCENTS[type] ?? ACCENTS.mubarek!,
    appName: t('about.appName'),
    gregorianDate: date,
  };
}

export function holyDayToSlide(holyDay: HolyDay, daysUntil: number, t: Translate): HolyDaySlide {
  const { id, name, gregorianDate = '', type = 'mubarek' } = holyDay;
  // The texts know six types; a new one is greeted as a blessed day.
  const greeted = isHolyDayType(type) ? type : 'mubarek';
  const verse = Object.hasOwn(HOLY_DAY_VERSE_MAP, name) ? HOLY_DAY_VERSE_MAP[name] : undefined;
  return {
    ...describe(type, gregorianDate, daysUntil, t),
    id: id === undefined ? `${name}-${gregorianDate}` : String(id),
    title: getLocalizedHolyDayName(name, t),
    typeBadge: t(`holyDaySlider.typeBadge_${greeted}`),
    message: t(`holyDaySlider.blessing_${greeted}`),
    verse: verse ? t(verse) : '',
  };
}

const THURSDAY = 4;
const FRIDAY = 5;

/** The Friday that is greeted now: from Thursday noon to its own end, by the device's clock. */
function greetedFriday(): string | null {
  const today = getTodayInTimezone();
  const weekday = new Date(today).getUTCDay();
  if (weekday === FRIDAY) return today;
  if (weekday !== THURSDAY || hourNow() < 12) return null;
  return isoDate(Date.parse(today) + DAY_MS);
}

export function useCumaSlide(): HolyDaySlide | null {
  const { t } = useTranslation();
  const today = useToday();
  const friday = useEverySecond(greetedFriday);
  if (!friday) return null;
  return {
    ...describe('cuma', friday, getDaysUntil(friday, today), t),
    id: `cuma-${friday}`,
    title: t('cumaSlider.title'),
    typeBadge: t('cumaSlider.typeBadge'),
    message: t('cumaSlider.blessing'),
    verse: t('cumaSlider.verse'),
  };
}

/**
 * Whether tomorrow's Eid waits for the moon: where people look for it on the last evening of Ramadan. `upcoming` names
 * that day as the eve.
 */
export function useIsEidOpen(upcoming: readonly HolyDay[]): boolean {
  const today = useToday();
  const months = useLocation().location?.months;
  return upcoming.some(
    ({ gregorianDate = '', hijriDate = '' }) => getDaysUntil(gregorianDate, today) === 0 && awaitsMoon(parseHijriText(hijriDate), months),
  );
}

/** The holy days of today and tomorrow, and a Friday after them. They come and go by the clock. */
export function useHolyDaySlides(): { slides: HolyDaySlide[]; isLoading: boolean } {
  const { t } = useTranslation();
  const today = useToday();
  const { upcoming, isLoading } = useUpcomingHolyDays(3);
  const isEidOpen = useIsEidOpen(upcoming);
  const friday = useCumaSlide();
  const daysUntil = ({ gregorianDate = '' }: HolyDay) => getDaysUntil(gregorianDate, today);
  const slides = upcoming.flatMap((holyDay) => {
    const days = daysUntil(holyDay);
    if (days !== 0 && days !== 1) return [];
    const slide = holyDayToSlide(holyDay, days, t);
    return [isEidOpen && days === 1 ? { ...slide, daysLabel: t('bayramPrayer.ifMoonSeen') } : slide];
  });
  return { slides: friday ? [...slides, friday] : slides, isLoading };
}
