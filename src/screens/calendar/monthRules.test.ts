import { i18n } from '@/i18n';
import { boundsOf, convertApiResponseToDayData, groupByWeek, monthAfter, monthOfText, namesByDate } from './monthRules';

const times = { imsak: '05:53', gunes: '07:17', ogle: '13:19', ikindi: '16:36', aksam: '19:12', yatsi: '20:31' };
/** All days of a month. */
const daysOf = (month: string, count: number) =>
  Array.from({ length: count }, (_, index) => ({ date: `${month}-${String(index + 1).padStart(2, '0')}`, times, hijriDate: '' }));

test('a month becomes lines that know today, Fridays and holy days', async () => {
  await i18n.changeLanguage('en');
  const names = namesByDate(
    [
      { name: 'Ramazan Bayramı Arefe', gregorianDate: '2026-03-20' },
      { name: 'Ramazan Bayramı (1. Gün)', gregorianDate: '2026-03-20' },
    ],
    i18n.t,
  );
  const days = convertApiResponseToDayData(daysOf('2026-03', 31), names, '2026-03-10');
  expect(days.filter(({ isToday }) => isToday).map(({ date }) => date)).toEqual([10]);
  expect(days.filter(({ isFriday }) => isFriday).map(({ date }) => date)).toEqual([6, 13, 20, 27]);
  expect(days.filter(({ isSpecial }) => isSpecial)).toEqual([expect.objectContaining({ date: 20, specialName: 'Eid al-Fitr' })]);
});

test.each([
  ['2026-02', 28, ['1–1 M', '2–8 M', '9–15 M', '16–22 M', '23–28 M']],
  ['2026-08', 31, ['1–2 M', '3–9 M', '10–16 M', '17–23 M', '24–30 M', '31–31 M']],
])('the weeks of %s run from Monday to Sunday', (month, count, labels) => {
  const days = convertApiResponseToDayData(daysOf(month, count), {}, '');
  expect(groupByWeek(days, 'M', i18n.t).map(({ label }) => label)).toEqual(labels);
});

test('months follow each other over the years', () => {
  expect(monthAfter({ year: 2026, month: 12 }, 1)).toEqual({ year: 2027, month: 1 });
  expect(monthAfter({ year: 2026, month: 1 }, -1)).toEqual({ year: 2025, month: 12 });
  expect(boundsOf({ year: 2028, month: 2 })).toEqual(['2028-02-01', '2028-02-29']);
});

test.each([
  ['2026-03-01', { year: 2026, month: 3 }],
  ['2026-03-31T12:00', { year: 2026, month: 3 }],
  ['soon', null],
  [undefined, null],
])('"%s" opens %j', (text, month) => {
  expect(monthOfText(text)).toEqual(month);
});
