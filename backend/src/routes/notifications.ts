import { Hono } from 'hono';
import type { Env } from '../http/context.ts';
import { deviceOf } from '../http/device.ts';
import { isObject, objectBody } from '../http/input.ts';
import { done, Refusal } from '../http/reply.ts';
import type { Records } from '../records/records.ts';

const PARTS = {
  prayer: 'prayerNotifications',
  daily: 'dailyContentNotifications',
  ramadan: 'ramadanNotifications',
} as const;

const noneYet = () => new Refusal(404, 'There are no notification preferences yet');

export function notificationsRoutes(records: Records) {
  return (
    new Hono<Env>()
      .post('/register', async (c) => {
        const device = deviceOf(c);
        const { pushToken, platform, timezone, latitude, longitude } = await objectBody(c);
        if (typeof pushToken !== 'string' || !pushToken)
          throw new Refusal(400, 'pushToken is missing');
        const registration = { pushToken, platform, timezone, latitude, longitude };
        records.write(device, 'pushRegistration', registration);
        return done(c);
      })
      .delete('/unregister/:device', (c) => {
        records.remove(deviceOf(c), 'pushRegistration');
        return done(c);
      })

      // The app sends its defaults when it finds none.
      .get('/preferences/:device', (c) => {
        const preferences = records.read(deviceOf(c), 'notificationPreferences');
        if (!preferences) throw noneYet();
        return done(c, preferences);
      })
      .put('/preferences/:device', async (c) => {
        const device = deviceOf(c);
        const preferences = await objectBody(c);
        for (const part of Object.values(PARTS)) {
          if (!isObject(preferences[part])) throw new Refusal(400, `${part} is missing`);
        }
        records.write(device, 'notificationPreferences', preferences);
        return done(c, preferences);
      })
      .patch('/preferences/:device/:part{prayer|daily|ramadan}', async (c) => {
        const device = deviceOf(c);
        const changes = await objectBody(c);
        const preferences = records.read(device, 'notificationPreferences');
        if (!preferences) throw noneYet();
        const name = PARTS[c.req.param('part') as keyof typeof PARTS];
        const part = { ...(preferences[name] as object), ...changes };
        records.write(device, 'notificationPreferences', { ...preferences, [name]: part });
        return done(c, part);
      })

      .patch('/heartbeat', async (c) => {
        const device = deviceOf(c);
        const { selectedSound } = await objectBody(c);
        if (selectedSound !== undefined && typeof selectedSound !== 'string') {
          throw new Refusal(400, 'selectedSound must be a text');
        }
        records.write(device, 'heartbeat', {
          at: new Date(c.var.now).toISOString(),
          selectedSound,
        });
        return done(c);
      })
      // No push service stands behind a local backend, and the app must not believe one did.
      .post('/send', () => {
        throw new Refusal(501, 'This backend cannot send push messages');
      })
  );
}
