import { countdownToMeal } from './mealCountdown';

test.each([
  ['03:00', true, '16:00:00', 0],
  ['10:00', true, '09:00:00', 5 / 14],
  ['19:00', false, '10:00:00', 1],
  ['20:00', false, '09:00:00', 1],
])('at %s one waits for iftar: %s, for %s', (time, isToIftar, formatted, progress) => {
  const now = new Date(`2026-03-10T${time}+03:00`);
  expect(countdownToMeal(now, '05:00', '19:00', 'Europe/Istanbul')).toEqual({ isToIftar, formatted, progress });
});
