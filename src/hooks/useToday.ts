import { getTodayInTimezone } from '@/utils/timezone';
import { useEverySecond } from './useEverySecond';

/** The device's date (YYYY-MM-DD). What a screen tells of it is right again after a night left open. */
export const useToday = (): string => useEverySecond(() => getTodayInTimezone());
