interface Message {
  title: string;
  body: string;
}

export interface FastingDayEntry {
  id: string;
  name: string;
  type: 'weekly' | 'monthly' | 'seasonal' | 'yearly';
  description: string;
  /** For the evening before and the morning of the fast, in Turkish. `getFastMessage` has those that are sent in the reader's language. */
  notifications: Record<'eve' | 'morning', Message>;
}

/** Counted from Sunday, 0. */
export const FASTING_WEEKDAYS = { MONDAY: 1, THURSDAY: 4 } as const;

/** The white days of each Hijri month. */
export const EYYAMI_BID_DAYS: readonly number[] = [13, 14, 15];

const MONDAY: FastingDayEntry = {
  id: 'monday_fast',
  name: 'Pazartesi Orucu',
  type: 'weekly',
  description: 'Pazartesi günleri oruç tutmak sünnettir.',
  notifications: {
    eve: {
      title: 'Yarın Pazartesi Orucu',
      body: 'Yarın sünnet oruç günü. Ameller bu gün arz olunur, oruçluyken arz olunması güzel.',
    },
    morning: { title: 'Pazartesi Oruç Günü', body: 'Oruç tutacaksan niyet etmeyi unutma.' },
  },
};

const THURSDAY: FastingDayEntry = {
  id: 'thursday_fast',
  name: 'Perşembe Orucu',
  type: 'weekly',
  description: 'Ameller Perşembe günü arz olunur.',
  notifications: {
    eve: { title: 'Yarın Perşembe Orucu', body: 'Yarın sünnet oruç günü. Niyet etmeyi düşün.' },
    morning: { title: 'Perşembe Oruç Günü', body: 'Oruç tutacaksan niyet etmeyi unutma.' },
  },
};

export const EYYAMI_BID: FastingDayEntry = {
  id: 'eyyami_bid',
  name: 'Eyyam-ı Bid Orucu',
  type: 'monthly',
  description: 'Kameri ayın 13, 14, 15. günleri oruç tutmak tüm ayı tutmuş gibidir.',
  notifications: {
    eve: { title: 'Yarın Eyyâm-ı Bîd Orucu', body: "Ayın 13-14-15'i. Bu üç gün oruç tutmak tüm ayı tutmak gibidir." },
    morning: { title: 'Eyyâm-ı Bîd Orucu', body: 'Bugün sünnet oruç günü. Niyet et.' },
  },
};

export const WEEKLY_FASTING_DAYS: readonly FastingDayEntry[] = [MONDAY, THURSDAY];
export const MONTHLY_FASTING_DAYS: readonly FastingDayEntry[] = [EYYAMI_BID];
export const YEARLY_FASTING_DAYS: readonly FastingDayEntry[] = [
  {
    id: 'shawwal_6',
    name: 'Şevval 6 Günü',
    type: 'seasonal',
    description: 'Ramazan sonrası 6 gün oruç tutmak tüm yılı oruçlu geçirmek gibidir.',
    notifications: {
      eve: { title: 'Şevval Orucu', body: "Ramazan'dan sonra 6 gün tutmak tüm yılı oruçlu geçirmek gibidir. Düşün." },
      morning: { title: 'Şevval Oruç Günü', body: 'Niyet et. Ramazan bereketini devam ettir.' },
    },
  },
  {
    id: 'arafat_fast',
    name: 'Arafat Orucu',
    type: 'yearly',
    description: 'Arefe günü orucu iki yıllık günahların kefaretidir.',
    notifications: {
      eve: { title: 'Yarın Arefe Orucu', body: 'Arefe orucu önceki ve sonraki yılın günahlarına kefârettir.' },
      morning: { title: 'Arefe Oruç Günü', body: 'Bugün oruç tut. İki yılın kefâreti.' },
    },
  },
  {
    id: 'asure_fast',
    name: 'Aşure Orucu',
    type: 'yearly',
    description: 'Muharrem ayının 10. günü orucu bir yıllık günahlara kefarettir.',
    notifications: {
      eve: { title: 'Yarın Âşûre Orucu', body: "Muharrem'in 10. günü. Orucu bir yılın günahlarına kefâret." },
      morning: { title: 'Âşûre Oruç Günü', body: 'Bugün oruç tutmayı ihmal etme.' },
    },
  },
];

export const isWeeklyFastingDay = (weekday: number): FastingDayEntry | null =>
  weekday === FASTING_WEEKDAYS.MONDAY ? MONDAY : weekday === FASTING_WEEKDAYS.THURSDAY ? THURSDAY : null;

export const isEyyamiBidDay = (hijriDay: number): boolean => EYYAMI_BID_DAYS.includes(hijriDay);

export const isShawwalMonth = (hijriMonth: number): boolean => hijriMonth === 10;

export const getAllFastingDays = (): FastingDayEntry[] => [...WEEKLY_FASTING_DAYS, ...MONTHLY_FASTING_DAYS, ...YEARLY_FASTING_DAYS];
