import assert from 'node:assert/strict';
import { test } from 'node:test';
import { openDatabase } from '../src/database.ts';
import { moveGuest } from '../src/records/moveGuest.ts';
import { type RecordKinds, recordsIn } from '../src/records/records.ts';
import { startBackend } from './backend.ts';

/** A record of each kind: what becomes of a new one at a sign-in, and when its user deletes all, is decided here. */
const RECORDS: Required<RecordKinds> = {
  bookmarks: { bookmarks: [{ id: 'b1' }], collections: [] },
  readingProgress: { 2: { at: 1 } },
  prayerPreferences: { madhab: 'hanafi' },
  pushRegistration: { token: 'x' },
  notificationPreferences: {},
  heartbeat: { at: 'now' },
};
const OF_THE_PHONE = ['heartbeat', 'notificationPreferences', 'pushRegistration'];

test('an account takes over a guest\'s records, but for those of the phone itself', () => {
  const database = openDatabase(':memory:');
  database.exec("INSERT INTO accounts (id, email, password, displayName, createdAt) VALUES (1, '', '', '', 0)");
  const records = recordsIn(database);
  for (const [kind, record] of Object.entries(RECORDS)) records.write('guest', kind as keyof RecordKinds, record);
  moveGuest(records, 'guest', 'account:1');
  assert.deepEqual(Object.keys(records.all('guest')).sort(), OF_THE_PHONE);
  assert.deepEqual(Object.keys(records.all('account:1')).sort(), ['bookmarks', 'prayerPreferences', 'readingProgress']);
});

test('the two requests of the app\'s `deletePhoneRecords` leave nothing that a guest has marked or read', async () => {
  const { api, database } = await startBackend();
  const records = recordsIn(database);
  for (const [kind, record] of Object.entries(RECORDS)) records.write('guest', kind as keyof RecordKinds, record);
  const headers = { 'X-Device-Id': 'guest' };
  await api('/user/progress/reset', { method: 'POST', headers });
  await api('/user/bookmarks/sync', { headers, body: { bookmarks: [], collections: [] } });
  const { bookmarks, ...others } = records.all('guest');
  assert.deepEqual(bookmarks, { bookmarks: [], collections: [] });
  assert.deepEqual(Object.keys(others).sort(), [...OF_THE_PHONE, 'prayerPreferences'].sort());
});
