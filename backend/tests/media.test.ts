import assert from 'node:assert/strict';
import { test } from 'node:test';
import { lettering, outline } from '../src/quran/lettering.ts';
import { drawPage } from '../src/quran/mushafPage.ts';
import { printedLines } from '../src/quran/printedPages.ts';
import { arabic } from '../src/quran/text.ts';
import { svgToPng } from '../src/svgToPng.ts';
import { startBackend } from './backend.ts';

const { url, api } = await startBackend();

const get = async (path: string, headers?: Record<string, string>) => {
  const response = await fetch(url + path, { headers });
  return {
    status: response.status,
    type: response.headers.get('Content-Type'),
    bytes: Buffer.from(await response.arrayBuffer()),
  };
};

const HEADER_BYTES = 44;
const millisecondsOf = (wav: Buffer) => ((wav.length - HEADER_BYTES) / wav.readUInt32LE(28)) * 1000;

test('a verse sounds as long as its word timings say, and each reciter differently', async () => {
  const { data: timings } = await api('/content/word-timings/any-reciter/2');
  const one = await get('/quran/audio/128/reciter.one/262.mp3');
  assert.deepEqual([one.status, one.type], [200, 'audio/wav']);
  assert.equal(millisecondsOf(one.bytes), timings[255].at(-1).endMs);
  const other = await get('/quran/audio/192/reciter.two/262.mp3');
  assert.equal(other.bytes.length, one.bytes.length);
  assert.notDeepEqual(other.bytes, one.bytes);

  const part = await get('/quran/audio/128/reciter.one/262.mp3', { Range: 'bytes=1000-1999' });
  assert.equal(part.status, 206);
  assert.deepEqual(part.bytes, one.bytes.subarray(1000, 2000));
});

test('mushaf pages are pictures of the resolution that was asked for', async () => {
  for (const [path, width] of [
    ['1X/000', 500],
    ['3X/603', 1500],
  ] as const) {
    const { type, bytes } = await get(`/mushaf_v2/data/pages/${path}.png`);
    assert.equal(type, 'image/png');
    assert.equal(bytes.readUInt32BE(16), width);
  }
});

test('a picture that cannot be drawn costs no other', { timeout: 30_000 }, async () => {
  await assert.rejects(svgToPng('no picture', 100));
  const png = await svgToPng('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"/>', 100);
  assert.equal(Buffer.from(png).readUInt32BE(16), 100);
});

test('the lines of the mushaf hold the whole text, and break as in print', () => {
  const read: string[] = [];
  for (let page = 1; page <= 604; page++) {
    const lines = printedLines(page);
    assert.equal(lines.length, page < 3 ? 8 : 15, `page ${page}`);
    for (const line of lines) if ('words' in line) read.push(...line.words.map((word) => word.arabic ?? '.'));
  }
  assert.equal(read.join(' '), arabic.map((verse) => `${verse} .`).join(' '));

  // The words that begin the lines, a number for a title and "-" for an opening.
  const beginnings = (page: number) =>
    printedLines(page).map((line) =>
      'words' in line ? (line.words[0]!.arabic ?? '.').replace(/\p{M}/gu, '') : 'title' in line ? line.title : '-',
    );
  assert.deepEqual(beginnings(1), [1, 'بسم', 'ٱلحمد', 'ٱلرحمن', 'إياك', 'ٱلصرط', 'عليهم', 'ولا']);
  assert.deepEqual(beginnings(604), [
    112, '-', 'قل', 'ولم', 113, '-', 'قل', 'شر', 'ٱلعقد', 114, '-', 'قل', 'ٱلناس', 'يوسوس', 'من',
  ]);
  assert.equal(beginnings(76).at(-1), 4, 'the title of the surah that begins on the next page');
});

test('a drawn page has the signs of print, and all its lines are full', () => {
  const has = (page: number, sign: string) => drawPage(page).includes(`d="${outline(lettering(sign).glyphs[0]!.id)}"`);
  // A quarter begins with 3:15 and 15:49, and with surah 4, whose title is sign enough.
  assert.deepEqual([50, 51, 77, 264].map((page) => has(page, '۞')), [false, true, false, true]);
  assert.deepEqual([176, 177].map((page) => has(page, '۩')), [true, false]);

  const lines = drawPage(193).split('<g fill').slice(1);
  const ends = lines.map((line) => Math.min(...Array.from(line.matchAll(/translate\((\S+)/g), ([, x]) => Number(x))));
  assert.equal(ends.length, 15);
  assert.ok(ends.every((end) => end < -420), String(ends));
});

test('on a drawn page the signs to pause stand apart from the line above', () => {
  const pauses = new Set(Array.from('\u06D6\u06D7\u06D8\u06DA', (sign) => outline(lettering(sign).glyphs[0]!.id)));
  /** Where the ink of each glyph is, counted downwards. */
  const inkOf = (line: string) =>
    Array.from(line.matchAll(/translate\((\S+) (\S+)\) scale\((\S+) (\S+)\)" d="([^"]+)"/g), ([, x, y, across, up, path = '']) => {
      const points = path.match(/-?[\d.]+/g)!.map(Number);
      const xs = points.filter((_, index) => index % 2 === 0).map((point) => Number(x) + point * Number(across));
      const ys = points.filter((_, index) => index % 2 === 1).map((point) => Number(y) + point * Number(up));
      return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys), isPause: pauses.has(path) };
    });
  let count = 0;
  for (const page of [3, 50, 205, 281, 434, 558]) {
    const lines = drawPage(page).split('<g fill').slice(1).map(inkOf);
    lines.forEach((line, index) => {
      for (const sign of line.filter(({ isPause }) => isPause)) {
        const above = lines[index - 1]?.filter(({ left, right }) => left < sign.right && right > sign.left) ?? [];
        assert.ok(above.every(({ bottom }) => bottom < sign.top), `page ${page}, line ${index + 1}`);
        count++;
      }
    });
  }
  assert.ok(count > 10);
});

test('every photo of the list for shared texts is there', async () => {
  const { bytes: list } = await get('/static/share-photos/manifest.json');
  const { photos } = JSON.parse(list.toString());
  const mosques = photos.filter(({ category }: { category: string }) => category === 'mosque');
  assert.deepEqual([photos.length, mosques.length], [40, 20]);
  for (const { filename } of photos) {
    const { type, bytes } = await get(`/static/share-photos/${filename}`);
    assert.deepEqual([type, bytes.toString('latin1', 8, 12)], ['image/webp', 'WEBP'], filename);
  }
  assert.equal((await get('/static/share-photos/none.webp')).status, 404);
  assert.equal((await get('/static/share-photos')).status, 404);
});

test('what the Quran does not have is not found', async () => {
  for (const path of [
    '/quran/audio/128/any/0.mp3',
    '/quran/audio/128/any/6237.mp3',
    '/quran/audio/64/any/1.mp3',
    '/tr/0.mp3',
    '/tr/115.mp3',
    '/mushaf_v2/data/pages/1X/604.png',
    '/mushaf_v2/data/pages/4X/000.png',
  ]) {
    assert.equal((await get(path)).status, 404, path);
  }
});
