import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startBackend } from './backend.ts';

test('two tests at once neither disturb nor see each other', async () => {
  const { url, api } = await startBackend();
  const a = { 'X-Test-Scope': 'a' };
  const b = { 'X-Test-Scope': 'b' };
  const put = (what: string, headers: Record<string, string>, body: unknown) =>
    fetch(`${url}/__test/${what}`, { method: 'PUT', headers, body: JSON.stringify(body) });
  const seen = async (headers = {}) =>
    (await (await fetch(`${url}/__test/requests`, { headers })).json()) as any[];

  await put('rules', a, [
    { path: '/api/v1/hijri', status: 503, times: 1 },
    { path: '/api/v1/hijri', method: 'GET', body: '<html>', delay: 60 },
  ]);
  assert.equal((await api('/hijri', { headers: b })).status, 200);
  assert.equal((await api('/hijri', { headers: a })).status, 503);
  const started = performance.now();
  const broken = await fetch(`${url}/api/v1/hijri`, { headers: a });
  assert.equal(await broken.text(), '<html>');
  assert.ok(performance.now() - started >= 50);

  await put('now', b, { now: '2026-03-01T09:00:00Z' });
  assert.equal((await api('/hijri', { headers: b })).data.isRamadan, true);
  const body = { bookmarks: [], collections: [] };
  await api('/user/bookmarks/sync', { headers: { ...b, 'X-Device-Id': 'd' }, body });

  assert.equal((await seen(a)).length, 2);
  const last = (await seen(b)).at(-1);
  assert.deepEqual(
    [last.method, last.path, last.headers['x-device-id'], JSON.parse(last.body)],
    ['POST', '/api/v1/user/bookmarks/sync', 'd', body],
  );
  assert.deepEqual(await seen(), []);
  assert.equal((await put('rules', a, [{ status: 500 }])).status, 400);
});

test('outside test mode there are no test controls', async () => {
  const { url, api } = await startBackend({ testMode: false });
  assert.equal((await fetch(`${url}/__test/requests`)).status, 404);
  const headers = { 'X-Test-Scope': 'a' };
  await fetch(`${url}/__test/now`, { method: 'PUT', headers, body: '{"now":"2020-01-01"}' });
  const { data } = await api('/holy-days/next', { headers });
  assert.ok(data.date >= new Date().toISOString().slice(0, 10));
});
