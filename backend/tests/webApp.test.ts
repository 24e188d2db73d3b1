import assert from 'node:assert/strict';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';
import { startBackend } from './backend.ts';

const HASH = '0123456789abcdef0123456789abcdef';
const SCRIPT = `/_expo/static/js/web/index-${HASH}.js`;
const CODE = 'console.log("selam");\n'.repeat(500);

const folder = await mkdtemp(join(tmpdir(), 'web-'));
after(() => rm(folder, { recursive: true }));
const webRoot = join(folder, 'dist');
await mkdir(join(webRoot, '_expo/static/js/web'), { recursive: true });
await mkdir(join(webRoot, 'assets'));
await writeFile(join(folder, 'secret.txt'), 'secret');
await mkdir(join(folder, 'dist-secret'));
await writeFile(join(folder, 'dist-secret/secret.txt'), 'secret');
await writeFile(join(webRoot, 'index.html'), '<title>App</title>');
await writeFile(join(webRoot, SCRIPT), CODE);
await writeFile(join(webRoot, 'assets/ezan sesi.mp3'), '0123456789');

const { url, raw, api } = await startBackend({ webRoot });

test('a screen’s address gives the page, a missing file or API path does not', async () => {
  for (const path of ['/', '/index.html', '/holy-days', '/verse/2/255?from=widget']) {
    const response = await fetch(url + path);
    assert.equal(await response.text(), '<title>App</title>', path);
    assert.equal(response.headers.get('Cache-Control'), 'no-cache');
    assert.equal(response.headers.get('X-Frame-Options'), 'DENY');
  }
  assert.equal((await fetch(`${url}/assets/gone.png`)).status, 404);
  const { status, error } = await api('/nothing');
  assert.deepEqual([status, error], [404, { message: 'Not found' }]);
  assert.equal((await fetch(`${url}/api/v2`, { method: 'POST' })).status, 404);
});

test('hashed files are compressed and kept for good, and a changed page is seen', async () => {
  for (const encoding of ['br', 'gzip', 'identity']) {
    const response = await fetch(url + SCRIPT, { headers: { 'Accept-Encoding': encoding } });
    assert.equal(response.headers.get('Content-Encoding') ?? 'identity', encoding);
    assert.match(response.headers.get('Cache-Control')!, /immutable/);
    assert.match(response.headers.get('Content-Type')!, /^text\/javascript/);
    assert.equal(await response.text(), CODE);
  }
  const etag = (await fetch(url)).headers.get('ETag')!;
  const headers = { 'If-None-Match': etag };
  assert.equal((await fetch(url, { headers })).status, 304);
  await writeFile(join(webRoot, 'index.html'), '<title>New app</title>');
  assert.equal(await (await fetch(url, { headers })).text(), '<title>New app</title>');
  await writeFile(join(webRoot, 'index.html'), '<title>App</title>');
});

test('nothing outside the folder is served', async () => {
  for (const path of [
    '/../secret.txt',
    '/%2e%2e/secret.txt',
    '/..%2fsecret.txt',
    '/assets/..%2f..%2fsecret.txt',
    '/%252e%252e%252fsecret.txt',
    '/..%2fdist-secret%2fsecret.txt',
    `/${encodeURIComponent(join(folder, 'secret.txt'))}`,
    '/%00.txt',
    '/%ff.txt',
  ]) {
    const { status, body } = await raw(path);
    assert.doesNotMatch(body, /secret/, path);
    assert.ok(status >= 400, path);
  }
});

test('a player may ask for a part of a sound', async () => {
  for (const [range, status, text] of [
    ['bytes=0-', 206, '0123456789'],
    ['bytes=2-4', 206, '234'],
    ['bytes=-3', 206, '789'],
    ['bytes=8-99', 206, '89'],
    ['bytes=10-', 416, ''],
  ] as const) {
    const response = await fetch(`${url}/assets/ezan%20sesi.mp3`, { headers: { Range: range } });
    assert.deepEqual([response.status, await response.text()], [status, text], range);
  }
});
