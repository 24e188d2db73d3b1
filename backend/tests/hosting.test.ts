import assert from 'node:assert/strict';
import { once } from 'node:events';
import disk, { rm } from 'node:fs/promises';
import { Agent, request } from 'node:http';
import { syncBuiltinESMExports } from 'node:module';
import { join } from 'node:path';
import { test } from 'node:test';
import { setTimeout as wait } from 'node:timers/promises';
import { Hono } from 'hono';
import { createLimits } from '../src/accounts/limits.ts';
import { createApp } from '../src/app.ts';
import { openDatabase } from '../src/database.ts';
import type { Env } from '../src/http/context.ts';
import { failed, Refusal } from '../src/http/reply.ts';
import { emptyFolder, startProcess } from './backend.ts';

test('an upload that is under way at a restart arrives; a second signal waits for nothing', async (t) => {
  const file = join(await emptyFolder(t), 'records.sqlite');
  const agent = new Agent({ keepAlive: true });
  t.after(() => agent.destroy());
  const start = async () => {
    const { server, url: address } = await startProcess(t, file);
    const url = `${address}/api/v1/user/prayer-preferences`;
    const [body, headers] = ['{"madhab":"shafi"}', { 'X-Device-Id': 'slow' }];
    const { data: before } = (await (await fetch(url, { headers })).json()) as any;
    const announced = { ...headers, 'Content-Length': body.length, Expect: '100-continue' };
    const upload = request(url, { agent, method: 'PUT', headers: announced });
    const outcome = once(upload, 'response').then(([reply]) => reply.resume().statusCode, (error) => error.code);
    await once(upload, 'continue');
    upload.write(body.slice(0, 9));
    server.kill('SIGTERM');
    // Once nobody gets in any more, the signal has arrived.
    while (await fetch(url, { headers }).then(() => true, () => false)) await wait(10);
    return { server, before, outcome, finish: () => upload.end(body.slice(9)) };
  };

  const first = await start();
  first.finish();
  assert.equal(await first.outcome, 200);
  assert.deepEqual(await once(first.server, 'exit'), [0, null]);

  const second = await start();
  assert.deepEqual(second.before, { madhab: 'shafi' });
  second.server.kill('SIGTERM');
  assert.deepEqual(await once(second.server, 'exit'), [null, 'SIGTERM']);
  assert.equal(await second.outcome, 'ECONNRESET');
});

test('the backend is well while records can be written and will be found again', async (t) => {
  t.mock.method(console, 'error', () => {});
  const file = join(await emptyFolder(t), 'records.sqlite');
  const { statfs } = disk;
  let free = 50;
  t.mock.method(disk, 'statfs', async (path: string) => ({ ...(await statfs(path)), blocks: 100, bavail: free }));
  syncBuiltinESMExports();
  const appOver = (database: ReturnType<typeof openDatabase>) =>
    createApp({ database, webRoot: '/nowhere', testMode: false, sendMail: async () => {} });
  const database = openDatabase(file);
  const app = appOver(database);
  const ask = async () => (await app.request('/api/v1/health')).status;

  assert.equal(await ask(), 200);
  free = 4;
  assert.equal(await ask(), 500, 'the disk is nearly full');
  free = 50;
  database.exec('PRAGMA query_only = ON');
  assert.equal(await ask(), 500, 'nothing can be written');
  database.exec('PRAGMA query_only = OFF');
  assert.equal(await ask(), 200);
  await rm(file);
  assert.equal(await ask(), 500, 'the file is gone, though it can still be written');
  assert.equal((await appOver(openDatabase(':memory:')).request('/api/v1/health')).status, 500, 'a backend without records');
});

test('a refused network leaves one line in the log, which names no home and no person', async (t) => {
  const { mock } = t.mock.method(console, 'warn', () => {});
  const limits = createLimits('X-From');
  const app = new Hono<Env>()
    .use((c, next) => (c.set('scope', ''), next()))
    .get('/upload', async (c) => c.json(Boolean(await limits.countBytes(c, 1e9))))
    .get('/sign-in', async (c) => c.json(Boolean(await limits.countTry(c, 'ayse@example.org'))))
    .get('/full', () => {
      throw new Refusal(413, 'ACCOUNT_FULL');
    })
    .onError(failed);
  const ask = async (path: string, from: string) => (await app.request(path, { headers: { 'X-From': from } })).status;

  const networks = ['203.0.113.7', '203.0.113.7', '203.0.113.99', '2001:db8:7:ff::1', '2001:db8:8::1'];
  for (const from of networks) assert.equal(await ask('/upload', from), 429);
  assert.deepEqual([await ask('/full', '1.1.1.1'), await ask('/full', '2.2.2.2')], [413, 413]);
  for (let tries = 1; tries <= 11; tries++) assert.equal(await ask('/sign-in', '198.51.100.1'), tries > 10 ? 429 : 200);
  const lines = mock.calls.map((call) => call.arguments.join(' '));
  assert.deepEqual(lines, ['Refused: guests 203.0.113.0', 'Refused: guests 2001:db8::', 'Refused: ACCOUNT_FULL']);

  for (let network = 0; network < 256; network++) await ask('/upload', `10.0.${network}.1`);
  assert.equal(mock.callCount(), 100, 'a flood from everywhere');
});
