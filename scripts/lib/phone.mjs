import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { ISTANBUL, knownUser } from '../../e2e/support.ts';
import { freePort, root, run, startBackend } from './project.mjs';

const FOLDER = 'dist-phone';
const LIMIT_MS = 60_000;
/** What screens need that aren't opened without anything. */
const PARAMS = {
  SurahDetail: { surah: { n: 2 } },
  JuzDetail: { juzNumber: 1 },
  PageDetail: { pageNumber: 1 },
  CategorySurahs: { categoryType: 'all', title: 'Sureler' },
};

/** The Android bundle as Node can read it: a phone gets the same in bytecode. */
export const exportForNode = () => run('expo', ['export', '--platform', 'android', '--no-bytecode', '--output-dir', FOLDER]);

/** What the phone holds of someone who opened the app yesterday. */
async function keptRecords(backend) {
  const { latitude, longitude } = ISTANBUL;
  const reply = await fetch(`${backend}/api/v1/prayer-times?${new URLSearchParams({ latitude, longitude, days: 7 })}`);
  const times = [{ key: 'coord_41.01_28.98_diyanet_hanafi', reply: (await reply.json()).data }];
  const user = knownUser(ISTANBUL, { '@prayer_times_held_v1': JSON.stringify(times) });
  return Object.fromEntries(user.origins[0].localStorage.map(({ name, value }) => [name, value]));
}

/** Starts that bundle on a pretended phone; resolves with the report of `phoneDevice.cjs`. */
export async function startPhone({ opensScreens = false } = {}) {
  const scripts = join(root, FOLDER, '_expo/static/js/android');
  const bundle = join(scripts, readdirSync(scripts).find((name) => name.endsWith('.js')));
  const { address: backend } = await startBackend({ port: await freePort(9300) });
  const device = JSON.stringify({ bundle, records: await keptRecords(backend), backend, opensScreens, params: PARAMS });
  // As on the phone, nothing is compiled while it runs.
  const args = ['--jitless', join(root, 'scripts/lib/phoneDevice.cjs'), device];
  const { output } = await run(process.execPath, args, { env: { TZ: 'Europe/Istanbul' }, timeout: LIMIT_MS });
  const last = output.trim().split('\n').at(-1);
  return last.startsWith('{') ? JSON.parse(last) : { problems: [`It hangs, or breaks off, at ${last}`], screens: {} };
}
