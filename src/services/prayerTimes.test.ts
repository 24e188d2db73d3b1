import { apiGet } from './apiClient';
import {
  getCurrentAndNextPrayer,
  getMonthlyPrayerTimes,
  getPrayerTimesByCoords,
  getPrayerTimesByLocationId,
  getStates,
  getTimeOfDay,
  type PrayerTimesMap,
} from './prayerTimes';

jest.mock('./apiClient');

const dayOf = (...[imsak, gunes, ogle, ikindi, aksam, yatsi]: [string, string, string, string, string, string]) =>
  ({ imsak, gunes, ogle, ikindi, aksam, yatsi }) satisfies PrayerTimesMap;

const WINTER = dayOf('05:42', '07:15', '12:42', '15:52', '18:12', '19:38');
const OSLO_IN_JUNE = dayOf('03:09', '03:54', '13:19', '17:56', '22:44', '00:14');
const NIGHT_WITHOUT_END = dayOf('01:19', '03:54', '13:19', '17:56', '22:44', '01:19');
const BROKEN = {} as PrayerTimesMap;

describe('the time that is running', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  it.each<[string, PrayerTimesMap, string, string]>([
    ['04:10', WINTER, 'yatsi imsak gunes', 'night'],
    ['05:41', WINTER, 'yatsi imsak gunes', 'night'],
    ['05:42', WINTER, 'imsak gunes ogle', 'fajr'],
    ['07:15', WINTER, 'gunes ogle ikindi', 'day'],
    ['13:00', WINTER, 'ogle ikindi aksam', 'afternoon'],
    ['16:00', WINTER, 'ikindi aksam yatsi', 'afternoon'],
    ['18:12', WINTER, 'aksam yatsi imsak', 'evening'],
    ['23:59', WINTER, 'yatsi imsak gunes', 'night'],
    ['00:00', WINTER, 'yatsi imsak gunes', 'night'],
    ['23:30', OSLO_IN_JUNE, 'aksam yatsi imsak', 'evening'],
    ['00:13', OSLO_IN_JUNE, 'aksam yatsi imsak', 'evening'],
    ['00:14', OSLO_IN_JUNE, 'yatsi imsak gunes', 'night'],
    ['03:09', OSLO_IN_JUNE, 'imsak gunes ogle', 'fajr'],
    ['12:00', OSLO_IN_JUNE, 'gunes ogle ikindi', 'day'],
    ['01:18', NIGHT_WITHOUT_END, 'aksam yatsi imsak', 'evening'],
    ['12:00', NIGHT_WITHOUT_END, 'gunes ogle ikindi', 'day'],
    ['05:42', { ...WINTER, gunes: '--:--' }, 'imsak ogle ikindi', 'fajr'],
    ['12:00', BROKEN, 'yatsi imsak gunes', 'night'],
  ])('at %s of %j is %s, %s', (time, times, keys, timeOfDay) => {
    // The place's clock counts, whatever the device's: Tokyo is nine hours ahead of UTC.
    jest.setSystemTime(new Date(`2026-06-21T${time}:30+09:00`));
    const { current, next, following } = getCurrentAndNextPrayer(times, 'Asia/Tokyo');
    expect([current.key, next.key, following.key].join(' ')).toBe(keys);
    expect(next.time).toBe(times[next.key]);
    expect(getTimeOfDay(times, 'Asia/Tokyo')).toBe(timeOfDay);
  });

  it('goes by the device’s clock where the phone doesn’t know the zone', () => {
    jest.setSystemTime(new Date(2026, 1, 3, 13));
    expect(getTimeOfDay(WINTER, 'Mars/Olympus')).toBe('afternoon');
    expect(getTimeOfDay(WINTER)).toBe('afternoon');
  });
});

describe('requests', () => {
  const day = { date: '2026-02-03', hijriDate: '15 Şaban 1447', times: WINTER };
  const reply = { location: { timezone: 'Europe/Istanbul', city: 'Fatih' }, prayerTimes: [day] };
  const asked = () => jest.mocked(apiGet).mock.lastCall;

  it('name the place, the period and the way of calculating', async () => {
    jest.mocked(apiGet).mockResolvedValue(reply);
    const usual = { days: 1, method: 'diyanet', madhab: 'hanafi', date: null };
    expect(await getPrayerTimesByCoords(0, 0)).toEqual(reply);
    expect(asked()).toEqual(['/prayer-times', { latitude: 41.0082, longitude: 28.9784, ...usual }]);
    await getPrayerTimesByCoords(0, 32.5, 1, '2026-02-03');
    expect(asked()).toEqual(['/prayer-times', { latitude: 0, longitude: 32.5, ...usual, date: '2026-02-03' }]);
    await getPrayerTimesByLocationId(1234, 7, '', 'mwl', 'shafi');
    expect(asked()).toEqual([
      '/prayer-times/by-location',
      { locationId: 1234, days: 7, method: 'mwl', madhab: 'shafi', date: null },
    ]);
    await getMonthlyPrayerTimes({ locationId: 1234 }, 2026, 2);
    expect(asked()).toEqual([
      '/prayer-times/monthly',
      { year: 2026, month: 2, method: 'diyanet', madhab: 'hanafi', locationId: 1234 },
    ]);
    await getStates('../auth?x=1');
    expect(asked()![0]).toBe('/prayer-times/states/..%2Fauth%3Fx%3D1');
  });

  it.each([[[]], [{ prayerTimes: [] }], [{ ...reply, prayerTimes: [null] }], [{ ...reply, prayerTimes: [{}] }]])(
    'fail where %j comes in place of prayer times',
    async (data) => {
      jest.mocked(apiGet).mockResolvedValue(data);
      await expect(getPrayerTimesByCoords(41, 29)).rejects.toThrow('No data received');
    },
  );
});
