import { generateCalendarDays, getRamadanStatus } from './calendarRules';

test.each([
  [{ year: 2015, month: 2 }, 0, 14],
  [{ year: 2026, month: 3 }, 0, 11],
  [{ year: 2026, month: 8 }, 6, 5],
])('%j lies in six weeks, after %i days and before %i', (month, before, after) => {
  const cells = generateCalendarDays(month, [], '');
  expect(cells).toHaveLength(42);
  expect(cells.findIndex(({ isOtherMonth }) => !isOtherMonth)).toBe(before);
  expect(cells.toReversed().findIndex(({ isOtherMonth }) => !isOtherMonth)).toBe(after);
});

test('marks belong to the days of the month alone', () => {
  const holyDays = [
    { name: 'Arefe', gregorianDate: '2026-03-20' },
    { name: 'Bayram', gregorianDate: '2026-03-20' },
    { name: 'April', gregorianDate: '2026-04-01' },
  ];
  const cells = generateCalendarDays({ year: 2026, month: 3 }, holyDays, '2026-04-02');
  expect(cells.filter(({ isSpecial }) => isSpecial)).toEqual([
    expect.objectContaining({ dateStr: '2026-03-20', specialName: 'Bayram', isFriday: true }),
  ]);
  expect(cells.some(({ isToday }) => isToday)).toBe(false);
});

test.each([
  ['2026-01-19', { type: 'none' }],
  ['2026-02-17', { type: 'before', daysUntil: 2 }],
  ['2026-02-19', { type: 'during', dayOf: 1 }],
  ['2026-03-19', { type: 'during', dayOf: 29 }],
  ['2026-03-20', { type: 'none' }],
])('on %s Ramadan stands at %j, and is not guessed without the backend', (today, status) => {
  expect(getRamadanStatus(today, { startDate: '2026-02-19', totalDays: 29 })).toEqual(status);
  expect(getRamadanStatus(today, null)).toEqual({ type: 'none' });
});
