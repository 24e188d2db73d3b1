import assert from 'node:assert/strict';
import { test } from 'node:test';
import { startBackend } from './backend.ts';

const { url } = await startBackend();
const headers = { 'Accept-Encoding': 'gzip', 'Accept-Language': 'ar', 'X-Device-Id': 'a' };

test('only long replies are packed, and all arrive whole', async () => {
  for (const [path, isPacked] of [
    ['/prayer-times/search-places?q=Mekke&limit=1', false],
    ['/user/device-data', false],
    ['/nothing', false],
    ['/content/surahs?lang=ar', true],
    ['/mosques/search?name=cami', true],
  ] as const) {
    const reply = await fetch(`${url}/api/v1${path}`, { headers });
    assert.equal(reply.headers.get('Content-Encoding'), isPacked ? 'gzip' : null, path);
    const text = await reply.text();
    if (path.startsWith('/prayer-times')) assert.match(text, /مكة/);
    assert.equal(typeof JSON.parse(text).success, 'boolean');
    assert.equal(reply.headers.get('Content-Length'), isPacked ? null : String(Buffer.byteLength(text)), path);
    const head = await fetch(`${url}/api/v1${path}`, { method: 'HEAD', headers });
    assert.deepEqual([head.status, await head.text()], [reply.status, '']);
  }
});

test('a reply in the reader’s language is kept for no other', async () => {
  for (const path of ['/holy-days/next', '/holy-days?year=2026', '/prayer-times?latitude=41&longitude=29']) {
    const reply = await fetch(`${url}/api/v1${path}`, { headers });
    assert.match(reply.headers.get('Vary') ?? '', /Accept-Language/, path);
    await reply.arrayBuffer();
  }
});
