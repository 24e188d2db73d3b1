import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { ANNOUNCED, ISTANBUL, knownUser } from '../../e2e/support.ts';
import { isRTLLanguage } from '../../src/i18n/languages.ts';
import { inDigitsOf } from '../../src/i18n/numbers.ts';
import { everythingOn } from '../../src/platform/doubles/everythingOn.ts';
import { knownWords } from './knownWords.mjs';
import lacking from './lacking.cjs';
import { newLife } from './phoneAlarms.cjs';
import roads from './phoneRoads.cjs';
import { freePort, root, run, startBackend } from './project.mjs';

const FOLDER = 'dist-phone';
const LIMIT_MS = 180_000;
const HOUR_MS = 3_600_000;
/** The parameters of those screens that can't be opened without. */
const PARAMS = {
  SurahDetail: { surah: { n: 2 } },
  JuzDetail: { juzNumber: 1 },
  PageDetail: { pageNumber: 1 },
  CategorySurahs: { categoryType: 'all', title: 'Sureler' },
};

/** The Android bundle as Node can read it: a phone gets the same in bytecode. */
export const exportForNode = () =>
  run('expo', ['export', '--platform', 'android', '--no-bytecode', '--output-dir', FOLDER], { env: { EXPO_PUBLIC_GOOGLE_MAPS_KEY: 'pretended' } });

export const ALL_NOTIFICATIONS = JSON.stringify(everythingOn(Array(6).fill({})));

/** What the phone holds of someone who opened the app yesterday. */
export async function keptRecords(backend, place = ISTANBUL, clock = Date.now()) {
  const { latitude, longitude } = place;
  const date = new Date(clock).toISOString().slice(0, 10);
  const reply = await fetch(`${backend}/api/v1/prayer-times?${new URLSearchParams({ latitude, longitude, days: 7, date })}`);
  const times = [{ key: `coord_${latitude.toFixed(2)}_${longitude.toFixed(2)}_diyanet_hanafi`, reply: (await reply.json()).data }];
  const user = knownUser(place, { ...ANNOUNCED, '@prayer_times_held_v1': JSON.stringify(times) });
  return Object.fromEntries(user.origins[0].localStorage.map(({ name, value }) => [name, value]));
}

const isBundle = (name) => name.endsWith('.js');

/** Runs the bundle on a pretended phone; resolves with the report of `phoneDevice.cjs`. */
export async function runDevice({ language = 'tr', ...device }) {
  const scripts = join(root, FOLDER, '_expo/static/js/android');
  const bundle = join(scripts, readdirSync(scripts).find(isBundle));
  // As on the phone, nothing is compiled while it runs.
  const args = ['--jitless', join(root, 'scripts/lib/phoneDevice.cjs'), JSON.stringify({ bundle, params: PARAMS, lacking, knownWords: knownWords(language), hasOwnDigits: inDigitsOf(language, '0') !== '0', ...device })];
  const { output } = await run(process.execPath, args, { env: { TZ: 'Europe/Istanbul' }, timeout: LIMIT_MS });
  const last = output.trim().split('\n').at(-1);
  return last.startsWith('{') ? JSON.parse(last) : { problems: [`It hangs, or breaks off, at ${last}`], screens: {} };
}

/** The place's clock as yesterday's start has stored it: from two days before that start until five after. */
const placeClock = () =>
  JSON.stringify([{ zone: 'Europe/Istanbul', offset: 3 * HOUR_MS, from: Date.now() - 3 * 24 * HOUR_MS, until: Date.now() + 4 * 24 * HOUR_MS }]);

/**
 * Starts the app as its user does, who refuses everything or allows the app to locate them and to notify.
 * Once cut off they have no network from the home screen on.
 */
export async function startPhone({ opensScreens = false, isAllowed = false, language = 'tr', isCutOff = false } = {}) {
  const { address: backend } = await startBackend({ port: await freePort(9300) });
  const records = { ...(await keptRecords(backend)), '@kestrun_selected_language': language, '@place_clock_v1': placeClock() };
  const allowed = isAllowed && { position: ISTANBUL, life: newLife({ ...records, '@kestrun_notification_settings_v2': ALL_NOTIFICATIONS }) };
  return runDevice({ records, backend, opensScreens, language, isRTL: isRTLLanguage(language), isCutOff, ...allowed });
}

/** Goes all roads of `phoneRoads.cjs`; resolves with what went wrong. */
export async function goRoads() {
  // In test mode the backend keeps no accounts, so the same ones can be created at each run.
  const { address: backend } = await startBackend({ port: await freePort(9300), env: { BACKEND_TEST: '1' } });
  const tonight = new Date(Date.now() + 3 * HOUR_MS).toISOString().slice(0, 10);
  const beginnings = { firstRun: { records: {} }, dayEnds: { clock: Date.parse(`${tonight}T23:59:50+03:00`) } };
  const problems = [];
  for (const road of Object.keys(roads)) {
    const life = { ...newLife(await keptRecords(backend)), ...beginnings[road] };
    const report = await runDevice({ road, backend, position: ISTANBUL, life });
    problems.push(...report.problems.map((problem) => `${road}: ${problem}`));
  }
  return problems;
}
