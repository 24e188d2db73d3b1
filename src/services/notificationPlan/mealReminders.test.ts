import { i18n } from '@/i18n';
import { phone, resetNotifications } from '@/platform/doubles/notifications';
import { scheduleIftarNotification, scheduleSahurNotification } from './mealReminders';

const schedule = { sahur: scheduleSahurNotification, iftar: scheduleIftarNotification };

beforeEach(async () => {
  resetNotifications();
  await i18n.changeLanguage('en');
  jest.useFakeTimers({ now: new Date('2026-03-10T04:00') });
});
afterEach(() => jest.useRealTimers());

it.each([
  ['sahur', '05:53', undefined, '05:23', '30 Minutes Left for Suhoor'],
  ['sahur', '05:53', 60, '04:53', '60 Minutes Left for Suhoor'],
  ['sahur', '05:53', 29, '05:24', '10 Minutes Left for Suhoor'],
  ['iftar', '19:12', undefined, '18:57', '15 Minutes to Iftar'],
  ['iftar', '19:12', 30, '18:42', '30 Minutes to Iftar'],
  ['iftar', '19:12', 14, '18:58', '5 Minutes to Iftar'],
] as const)('reminds of %s at %s, %s minutes before', async (type, time, minutes, at, title) => {
  const id = await schedule[type](time, minutes);
  expect([...phone.pending.values()]).toMatchObject([
    { id, at: Date.parse(`2026-03-10T${at}`), title, body: expect.stringContaining(time), channelId: 'ramadan-v3', data: { type } },
  ]);
});

it.each(['04:30', 'dawn'])('has no reminder for "%s" half an hour before, and none for tomorrow instead', async (time) => {
  expect(await scheduleSahurNotification(time)).toBeNull();
  expect(phone.changes).toBe(0);
});

it('tells that the phone has refused', async () => {
  jest.spyOn(phone.pending, 'set').mockImplementation(() => {
    throw new Error('refused');
  });
  expect(await scheduleIftarNotification('19:12')).toBeNull();
});
