import { createStoredRecord } from '@/storage/storedRecord';
import { isoDate } from '@/utils/isoDate';
import { isRecord } from '@/utils/json';
import { getTodayInTimezone } from '@/utils/timezone';
import { DAY_MS } from '@/utils/wallClock';

export interface FastingDay {
  /** Which fast, from 1 to 30. */
  day: number;
  status: 'completed' | 'today' | 'upcoming' | 'missed';
  /** YYYY-MM-DD */
  date: string;
}

export interface OrucumState {
  active: boolean;
  /** Ramadan has switched the tracker on, and will switch it off. */
  wasRamadan: boolean;
  days: FastingDay[];
}

const DAY_COUNT = 30;
const TODAY = 15;

/** Thirty fasts with today in their middle. */
export function createFastingDays(): FastingDay[] {
  return Array.from({ length: DAY_COUNT }, (_, index) => {
    const day = index + 1;
    const status = day < TODAY ? 'completed' : day === TODAY ? 'today' : 'upcoming';
    return { day, status, date: isoDate(Date.parse(getTodayInTimezone()) + (day - TODAY) * DAY_MS) };
  });
}

export const createInitialState = (): OrucumState => ({ active: false, wasRamadan: false, days: createFastingDays() });

const isFastingDay = (value: unknown): value is FastingDay =>
  isRecord(value) && typeof value.day === 'number' && typeof value.status === 'string';

export const orucumRecord = createStoredRecord<OrucumState>({
  key: '@kestrun_orucum_state',
  parse(stored) {
    if (!isRecord(stored)) return undefined;
    const days = Array.isArray(stored.days) ? stored.days.filter(isFastingDay) : [];
    return {
      active: stored.active === true,
      wasRamadan: stored.wasRamadan === true,
      days: days.length > 0 ? days : createFastingDays(),
    };
  },
  empty: createInitialState,
});
