import { Hono } from 'hono';
import type { Env } from '../http/context.ts';
import { deviceOf } from '../http/device.ts';
import { isObject, objectBody, pathNumber, type JsonObject } from '../http/input.ts';
import { done, Refusal } from '../http/reply.ts';
import type { RecordKinds, Records } from '../records/records.ts';

function checkedPreferences(body: JsonObject): RecordKinds['prayerPreferences'] {
  const checked: RecordKinds['prayerPreferences'] = {};
  for (const key of ['calculationMethod', 'madhab', 'language'] as const) {
    const value = body[key];
    if (value === undefined) continue;
    if (value !== null && typeof value !== 'string')
      throw new Refusal(400, `${key} must be a text`);
    checked[key] = value;
  }
  return checked;
}

function checkedList(name: string, value: unknown): object[] {
  if (
    !Array.isArray(value) ||
    !value.every((item) => isObject(item) && typeof item.id === 'string')
  ) {
    throw new Refusal(400, `${name} must be a list of records with an id`);
  }
  return value;
}

export function deviceRecordsRoutes(records: Records) {
  return new Hono<Env>()
    .get('/prayer-preferences', (c) => done(c, records.read(deviceOf(c), 'prayerPreferences')))
    .put('/prayer-preferences', async (c) => {
      const device = deviceOf(c);
      const changes = checkedPreferences(await objectBody(c));
      const preferences = { ...records.read(device, 'prayerPreferences'), ...changes };
      records.write(device, 'prayerPreferences', preferences);
      return done(c, preferences);
    })

    .get('/bookmarks', (c) => {
      const { bookmarks = [] } = records.read(deviceOf(c), 'bookmarks') ?? {};
      return done(c, { bookmarks });
    })
    .get('/bookmarks/collections', (c) =>
      done(c, records.read(deviceOf(c), 'bookmarks')?.collections ?? []),
    )
    .post('/bookmarks/sync', async (c) => {
      const device = deviceOf(c);
      const body = await objectBody(c);
      // Replaced, not merged: else what was deleted on the phone would come back.
      records.write(device, 'bookmarks', {
        bookmarks: checkedList('bookmarks', body.bookmarks),
        collections: checkedList('collections', body.collections),
      });
      return done(c);
    })

    .put('/progress/surah/:surah', async (c) => {
      const device = deviceOf(c);
      const surah = pathNumber(c, 'surah', { min: 1, max: 114 });
      const { lastVerse, lastPage, juzNumber, mode } = await objectBody(c);
      records.write(device, 'readingProgress', {
        ...records.read(device, 'readingProgress'),
        [surah]: { lastVerse, lastPage, juzNumber, mode },
      });
      return done(c);
    })
    .post('/progress/reset', (c) => {
      records.remove(deviceOf(c), 'readingProgress');
      return done(c);
    })

    .get('/device-data', (c) => {
      const { bookmarks, readingProgress, prayerPreferences } = records.all(deviceOf(c));
      return done(c, {
        bookmarks: { count: bookmarks?.bookmarks.length ?? 0 },
        // Prayer beads and memorised verses stay on the phone of a guest.
        tesbih: { count: 0 },
        quranProgress: {
          surahMemory: 0,
          juzMemory: 0,
          pageMemory: 0,
          hasReadingProgress: readingProgress !== undefined,
        },
        settings: { exists: prayerPreferences !== undefined },
      });
    })
    .get('/export', (c) =>
      done(c, {
        exportedAt: new Date(c.var.now).toISOString(),
        records: records.all(deviceOf(c)),
      }),
    );
}
