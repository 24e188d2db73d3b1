// Draws the scenes behind shared texts: node scripts/art/photos.mjs [part of a name]

import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { Resvg } from '@resvg/resvg-js';
import sharp from 'sharp';
import { builtIn, drawScene, served } from './scenes/photos.mjs';

const ROOT = join(dirname(fileURLToPath(import.meta.url)), '../..');
const APP = join(ROOT, 'assets/share-photos');
const BACKEND = join(ROOT, 'backend/data/share-photos');

/**
 * Flattened once, with the category kept on each entry, because both the drawing loop and the
 * manifest read this list.
 */
const handedOut = Object.entries(served).flatMap(([category, scenes]) => Object.entries(scenes).map(([id, draw]) => ({ id, category, draw })));
const wanted = process.argv[2] ?? '';

for (const folder of [APP, BACKEND]) mkdirSync(folder, { recursive: true });
for (const { folder, id, draw } of [
  ...Object.entries(builtIn).map(([id, draw]) => ({ folder: APP, id, draw })),
  ...handedOut.map((photo) => ({ folder: BACKEND, ...photo })),
]) {
  // The match is case-sensitive and may hit several ids. A skipped scene keeps whatever file an
  // earlier run left behind.
  if (!id.includes(wanted)) continue;
  const png = new Resvg(drawScene(id, draw)).render().asPng();
  const { size } = await sharp(png).webp({ quality: 70, effort: 6 }).toFile(join(folder, `${id}.webp`));
  console.log(`${id}  ${Math.round(size / 1024)} kB`);
}

/**
 * Built from the whole list, not from what this run drew, so a run limited to one name still
 * writes a complete manifest.
 */
const photos = handedOut.map(({ id, category }) => ({ id, category, filename: `${id}.webp` }));
writeFileSync(join(BACKEND, 'manifest.json'), `${JSON.stringify({ version: 1, photos }, null, 1)}\n`);
