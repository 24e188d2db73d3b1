import assert from 'node:assert/strict';
import { createHash } from 'node:crypto';
import { test } from 'node:test';
import { openDatabase, STEPS, transaction } from '../src/database.ts';

test('a full disk is named as such', () => {
  const small = openDatabase(':memory:');
  small.exec('CREATE TABLE notes (note TEXT); PRAGMA max_page_count = 10');
  const write = () => transaction(small, () => small.prepare('INSERT INTO notes VALUES (?)').run('x'.repeat(100_000)));
  assert.throws(write, /full/);
  assert.throws(write, /full/);
});

test('steps that files have seen stay as they were', () => {
  const digests = STEPS.map((step) => createHash('sha256').update(step).digest('hex').slice(0, 8));
  const hint = 'Name a new step here. What changes in a released one never reaches a file, and the backend may not start over it.';
  assert.deepEqual(digests, ['e222ebfc'], hint);
});
