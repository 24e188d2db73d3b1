import { INITIAL_SETTINGS } from '@/constants/notificationSettings';
import { i18n } from '@/i18n';
import { everythingOn } from '@/platform/doubles/everythingOn';
import type { PrayerTimesDay, PrayerTimesMap } from '@/services/prayerTimes';
import { isoDate } from '@/utils/isoDate';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/utils/wallClock';
import { ADHAN_MS, afterAdhans, withRoomForAdhans } from './adhansFirst';
import { planWeek } from './planWeek';
import { DEFAULT_SETTINGS, planSpecialDays } from './specialDays';
import type { PlannedNotification, PlannedType } from './types';
import { createZoneClock } from './zoneClock';

const MONDAY = Date.parse('2026-03-09');
const clock = createZoneClock('UTC');
const TIMES = { imsak: '05:42', gunes: '07:15', ogle: '12:42', ikindi: '15:52', aksam: '18:12', yatsi: '19:38' };
const daysWith = (changes: Partial<PrayerTimesMap>, hijriOf = (_: number) => ''): PrayerTimesDay[] =>
  Array.from({ length: 8 }, (_, index) => ({ date: isoDate(MONDAY + index * DAY_MS), hijriDate: hijriOf(index), times: { ...TIMES, ...changes } }));

const EVERYTHING = { ...INITIAL_SETTINGS, ...everythingOn(INITIAL_SETTINGS.prayers) };

function plan(days: PrayerTimesDay[], settings = EVERYTHING, now = MONDAY): PlannedNotification[] {
  return [
    ...planWeek({ now, clock, settings, days, pausedUntil: 0, verses: {}, dailyVerses: {} }),
    ...planSpecialDays({ now, clock, settings, days, special: DEFAULT_SETTINGS }),
  ].sort((a, b) => a.at - b.at);
}

const told = (planned: PlannedNotification[], wanted: string) =>
  planned.filter(({ data }) => data.type === wanted).map(({ at, title }) => `${new Date(at).toISOString().slice(5, 16)} ${title}`);

beforeEach(() => i18n.changeLanguage('tr'));

it.each([
  ['a Friday message', 'friday', { ogle: '12:57', ikindi: '15:56' }, ['03-13T13:02', '03-13T16:01']],
  ['the eve of a holy day', 'special_day_eve', { yatsi: '19:59' }, ['03-10T20:04']],
  // Android would hush the adhan that follows.
  ['what comes a minute before one', 'special_day_eve', { yatsi: '20:01' }, ['03-10T20:06']],
  // When one adhan follows another at once, a message that waits for the end of the first waits for the second's, too.
  ['what would come after the next one', 'special_day_eve', { aksam: '19:58', yatsi: '20:02' }, ['03-10T20:07']],
])('never lets %s cut off or hush an adhan', (_, type, changes, expected) => {
  const days = daysWith(changes, (index) => `${25 + index} Recep 1447`);
  const planned = afterAdhans(plan(days));
  const adhans = planned.filter(({ data }) => data.type === 'prayer_time');
  const disturbs = ({ at }: PlannedNotification) => adhans.some((adhan) => at >= adhan.at - MINUTE_MS && at < adhan.at + ADHAN_MS);
  expect(planned.filter((one) => !one.isSilent && one.data.type !== 'prayer_time' && disturbs(one))).toEqual([]);
  expect(told(planned, type).map((line) => line.slice(0, 11))).toEqual(expect.arrayContaining(expected));
});

it('says how much time is really left when a reminder had to wait for an adhan', () => {
  const hourBefore = { ...INITIAL_SETTINGS, prayers: INITIAL_SETTINGS.prayers.map((row) => ({ ...row, prePrayerMinutes: 60 })) };
  const planned = afterAdhans(plan(daysWith({ yatsi: '19:15' }), hourBefore));
  expect(told(planned, 'prayer_reminder')).toContain('03-09T18:17 Akşam · Son 58 dk');
});

it('leaves each adhan its room in a Ramadan with everything on, and whoever fasts the words for it', () => {
  const days = daysWith({}, (index) => `${10 + index} Ramazan 1447`);
  const noon = MONDAY + 12 * HOUR_MS;
  const all = afterAdhans(plan(days, EVERYTHING, noon));
  const planned = withRoomForAdhans(all, noon, 23);
  expect(told(planned, 'prayer_time')).toEqual(told(all, 'prayer_time'));
  const hoursUntil = ({ at }: PlannedNotification) => (at - noon) / HOUR_MS;
  // Only these have room on the phone's list. Should the next plan be late, they reach until the dawn after the next.
  const heard = planned.slice(0, 23);
  expect(told(heard, 'prayer_time')).toEqual(told(all.filter((one) => hoursUntil(one) < 42), 'prayer_time'));
  expect(planned.filter((one) => hoursUntil(one) >= 48)).toEqual(all.filter((one) => hoursUntil(one) >= 48));
  const tonight = planned.filter(({ at }) => at < noon + 18 * HOUR_MS).map(({ data }) => `${data.type} ${data.minutesBefore ?? data.prayer ?? ''}`);
  expect(tonight).toEqual([
    'prayer_reminder ogle', 'prayer_time ogle', 'prayer_reminder ogle', 'prayer_time ikindi',
    'prayer_reminder ikindi', 'ramadan_iftar 15', 'ramadan_iftar 5', 'prayer_time aksam', 'ramadan_iftar_time ', 'ramadan_teravih ',
    'prayer_reminder aksam', 'prayer_time yatsi', 'ramadan_sahur 60', 'ramadan_sahur 30', 'ramadan_sahur 10', 'prayer_time imsak',
  ]);
});

it('gives up one after the other for adhans and the call to suhoor', () => {
  const due = (hours: number, name: string, type: PlannedType, more: Partial<PlannedNotification> = {}): PlannedNotification => ({
    at: MONDAY + hours * HOUR_MS, title: name, body: '', channel: 'prayer-times-v3', data: { type }, ...more,
  });
  const planned = [
    due(4, 'suhoor', 'ramadan_sahur', { data: { type: 'ramadan_sahur', minutesBefore: 60 } }),
    due(5, 'adhan', 'prayer_time'),
    due(12, 'noon reminder', 'prayer_reminder'),
    due(14, 'dua', 'post_prayer_dua', { isSilent: true }),
    due(17, 'afternoon reminder', 'prayer_reminder'),
    due(17, 'same words for iftar', 'ramadan_iftar'),
    due(18, 'iftar', 'ramadan_iftar_time', { isSilent: true }),
    due(19, 'evening reminder', 'prayer_reminder'),
    due(26, "tomorrow's reminder", 'prayer_reminder'),
    due(29, "tomorrow's adhan", 'prayer_time'),
  ];
  const leftOut = (room: number) => planned.filter((one) => !withRoomForAdhans(planned, MONDAY, room).includes(one)).map(({ title }) => title);
  const order = [9, 8, 7, 6, 5, 4, 3, 2].map((room) => leftOut(room).filter((title) => !leftOut(room + 1).includes(title)).join());
  expect(order).toEqual([
    "tomorrow's reminder", 'evening reminder', 'dua', 'same words for iftar', 'iftar', 'afternoon reminder', 'noon reminder', '',
  ]);
});
