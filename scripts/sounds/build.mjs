// Makes every sound of the app: node scripts/sounds/build.mjs [part of a file name]

import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { createMp3Encoder } from 'wasm-media-encoders';
import { adhan } from './adhans.mjs';
import { RATE } from './instruments.mjs';
import { tones } from './tones.mjs';

const SOUNDS = fileURLToPath(new URL('../../assets/sounds/', import.meta.url));

/** File, makam, seconds, whether it is blown rather than plucked, and the ground note in hertz. */
const adhans = [
  ['adhan', 'hijaz', 30, true, 294],
  ['medine', 'rast', 30, true, 262],
  ['namazvakti', 'other', 18, false, 262],
  ['ezan/ezan_makkah', 'hijaz', 180, true, 262],
  ['ezan/ezan_saudi_classic', 'hijaz', 180, false, 220],
  ['ezan/ezan_saudi_soft', 'rast', 180, true, 247],
  ['ezan/ezan_kuwait_modern', 'rast', 180, false, 247],
  ['ezan/ezan_saudi_calm', 'saba', 180, true, 262],
  ['ezan/ezan_saudi_melodic', 'ussak', 180, true, 294],
  ['ezan/ezan_saudi_young', 'hijaz', 180, false, 294],
  ['ezan/ezan_egypt_classic', 'rast', 180, false, 220],
  ['ezan/ezan_egypt_traditional', 'saba', 180, false, 233],
  ['ezan/ezan_egypt_strong', 'hijaz', 180, true, 233],
  ['ezan/ezan_syria_strong', 'saba', 180, false, 262],
  ['ezan/ezan_lebanon_calm', 'segah', 180, true, 220],
  ['ezan/ezan_saudi_medium', 'ussak', 180, false, 247],
  ['ezan/ezan_fajr_saudi', 'saba', 180, true, 294],
];

const part = process.argv[2] ?? '';
const isWanted = ([file]) => file.includes(part);

for (const [file, makam, seconds, isBlown, ground] of adhans.filter(isWanted)) {
  const seed = adhans.findIndex(([name]) => name === file) + 1;
  save(`${file}.mp3`, await toMp3(adhan({ makam, seconds, isBlown, ground, seed })));
}
for (const [file, make] of Object.entries(tones).filter(isWanted)) save(`${file}.wav`, toWav(make()));

function save(file, bytes) {
  writeFileSync(join(SOUNDS, file), bytes);
  console.log(file, `${Math.round(bytes.length / 1000)} kB`);
}

/** With a constant rate, since players tell a wrong length by any other. */
async function toMp3(track) {
  const encoder = await createMp3Encoder();
  encoder.configure({ sampleRate: RATE, channels: 1, bitrate: 24 });
  // The encoder hands out its own memory, which the next call writes over.
  const bytes = Buffer.from(encoder.encode([track]));
  return Buffer.concat([bytes, Buffer.from(encoder.finalize())]);
}

function toWav(track) {
  const bytes = Buffer.alloc(44 + track.length * 2);
  bytes.write('RIFF', 0);
  bytes.writeUInt32LE(bytes.length - 8, 4);
  bytes.write('WAVEfmt ', 8);
  bytes.writeUInt32LE(16, 16);
  bytes.writeUInt16LE(1, 20);
  bytes.writeUInt16LE(1, 22);
  bytes.writeUInt32LE(RATE, 24);
  bytes.writeUInt32LE(RATE * 2, 28);
  bytes.writeUInt16LE(2, 32);
  bytes.writeUInt16LE(16, 34);
  bytes.write('data', 36);
  bytes.writeUInt32LE(track.length * 2, 40);
  track.forEach((sample, i) => bytes.writeInt16LE(Math.round(sample * 32_767), 44 + i * 2));
  return bytes;
}
