// Weeks and months on the pretended phone, with the adhans that its user hears or doesn't.
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ISTANBUL } from '../../e2e/support.ts';
import { ALL_NOTIFICATIONS, keptRecords, runDevice } from './phone.mjs';
import { isAsleep, newLife, passTime, tap } from './phoneAlarms.cjs';
import { freePort, startBackend } from './project.mjs';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const ANKARA = { ...ISTANBUL, latitude: 39.9334, longitude: 32.8597, city: 'Ankara' };

/** Noon in Türkiye: no prayer begins while the app starts. The date is fixed, or a build might fail on some days alone. */
const WINTER = Date.parse('2027-01-04T09:00Z');
const RAMADAN = Date.parse('2027-02-08T09:00Z');
/** So is the backend's: on the real one a reply for its own next days could end on the phone's first, and push out later days. */
const BACKEND_NOW = new Date(WINTER - 14 * DAY_MS).toISOString();

/** One phone that is started again and again; between its starts time passes. */
async function createPhone(backend, { begun, place = ISTANBUL, settings = ALL_NOTIFICATIONS, android }) {
  const records = { ...(await keptRecords(backend, place, begun)), '@kestrun_notification_settings_v2': settings };
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  const file = join(folder, 'life.json');
  const problems = [];
  const phone = {
    life: newLife(records, begun, android),
    problems,
    async start(options) {
      writeFileSync(file, JSON.stringify(phone.life));
      const report = await runDevice({ lifeFile: file, backend, ...options });
      problems.push(...report.problems.map((problem) => `${new Date(phone.life.clock).toISOString()}: ${problem}`));
      phone.life = JSON.parse(readFileSync(file, 'utf8'));
      return report;
    },
    open(options) {
      phone.life.usedAt = phone.life.clock;
      return phone.start(options);
    },
    /** Android runs the app's task. */
    runTask: async () => (isAsleep(phone.life) ? undefined : (await phone.start({ isUnattended: true })).task),
    end: () => rmSync(folder, { recursive: true }),
  };
  await phone.open();
  return phone;
}

const MOST_ASKED = 31;

async function adhansDue(backend, { latitude, longitude }, from, until) {
  const due = [];
  for (let day = from; day <= until; day += MOST_ASKED * DAY_MS) {
    const asked = { latitude, longitude, days: MOST_ASKED, date: new Date(day).toISOString().slice(0, 10) };
    const reply = await fetch(`${backend}/api/v1/prayer-times?${new URLSearchParams(asked)}`);
    for (const { date, times } of (await reply.json()).data.prayerTimes) {
      for (const [prayer, time] of Object.entries(times)) due.push([Date.parse(`${date}T${time}+03:00`), prayer]);
    }
  }
  return due.filter(([at]) => at > from && at <= until).map(([at, prayer]) => `${new Date(at).toISOString()} ${prayer}`);
}

/** What was wrong with the adhans of a life. Nobody is to be asked for a tap whose phone plans on time. */
async function faultsOf({ life, problems }, backend, { place = ISTANBUL, begun, mayAsk = false }) {
  const adhans = life.come.filter(({ type }) => type === 'prayer_time').map((one) => ({ ...one, name: `${new Date(one.at).toISOString()} ${one.prayer}` }));
  const due = await adhansDue(backend, place, begun, life.clock);
  return [
    ...problems,
    ...life.come.filter(({ type }) => type === 'plan_end' && !mayAsk).map(({ at }) => `asked for a tap: ${new Date(at).toISOString()}`),
    ...adhans.filter(({ isShown }) => !isShown).map(({ name }) => `dropped: ${name}`),
    ...adhans.filter(({ isCutOff }) => isCutOff).map(({ name }) => `cut off: ${name}`),
    ...adhans.filter(({ isMute }) => isMute).map(({ name }) => `mute: ${name}`),
    ...adhans.filter(({ isHushed }) => isHushed).map(({ name }) => `hushed by the message before it: ${name}`),
    ...due.filter((name) => adhans.every((adhan) => adhan.name !== name)).map((name) => `missing: ${name}`),
    ...adhans.filter(({ name }, index) => !due.includes(name) || adhans.findIndex((other) => other.name === name) !== index).map(({ name }) => `not asked for: ${name}`),
  ];
}

/** Whoever fasts with everything on, opens the app each noon and never tidies the phone's list. */
const ramadan = ({ hasTask, android }) => async (backend) => {
  const begun = RAMADAN;
  const phone = await createPhone(backend, { begun, android });
  for (let hours = 12; hours <= 30 * 24; hours += 12) {
    passTime(phone.life, begun + hours * HOUR_MS);
    if (hours % 24 === 0) await phone.open();
    else if (hasTask) await phone.runTask();
  }
  phone.end();
  return faultsOf(phone, backend, { begun });
};

/** So many modules the task may run: a third of what the home screen takes. */
const MOST_MODULES = 370;

/** Nobody touches the phone, except to tap the message that asks them to open the app. */
async function untouched(backend) {
  const begun = WINTER;
  const phone = await createPhone(backend, { begun });
  const tasks = [];
  let taps = 0;
  for (let day = 1; day <= 200; day++) {
    passTime(phone.life, begun + day * DAY_MS);
    if (tap(phone.life, 'unused_app')) {
      taps++;
      await phone.open();
    } else {
      tasks.push(await phone.runTask());
    }
  }
  phone.end();
  const modules = Math.max(...tasks.map((task) => task?.modules ?? 0));
  return [
    ...(await faultsOf(phone, backend, { begun })),
    ...(taps === 3 ? [] : [`The user was asked ${taps} times`]),
    // Android grants the task little time. Modules stand for it, as milliseconds only say how busy this machine is.
    ...(modules > MOST_MODULES ? [`The task runs ${modules} modules`] : []),
  ];
}

/** In three weeks; with everything on the phone's list is full after two days. */
const MOST_TAPS = 14;

/** The phone lets no task run, and its user only opens the app within two hours after a message has asked for it. */
async function withoutTask(backend) {
  const begun = WINTER;
  const phone = await createPhone(backend, { begun });
  let taps = 0;
  for (let hours = 2; hours <= 21 * 24; hours += 2) {
    passTime(phone.life, begun + hours * HOUR_MS);
    if (!tap(phone.life, 'plan_end')) continue;
    taps++;
    await phone.open();
  }
  phone.end();
  return [
    ...(await faultsOf(phone, backend, { begun, mayAsk: true })),
    ...(taps <= MOST_TAPS ? [] : [`The user was asked ${taps} times`]),
  ];
}

/** The stored place got damaged, and there is no network. */
async function lostPlace(backend) {
  const begun = WINTER;
  const phone = await createPhone(backend, { begun, place: ANKARA });
  passTime(phone.life, begun + DAY_MS);
  phone.life.records['@location_settings_v1'] = '{"location":{"lat';
  const { home, texts = [] } = await phone.open({ isOffline: true });
  passTime(phone.life, begun + 2 * DAY_MS);
  phone.end();
  return [
    ...(home && texts.includes(ANKARA.city) ? [] : [`On show: ${texts.join(' | ')}`]),
    ...(await faultsOf(phone, backend, { begun, place: ANKARA })),
  ];
}

const [LOW, HIGH] = [4, 6];

/** The user taps "Silent" on an adhan, and takes that back later. */
async function silenced(backend) {
  const phone = await createPhone(backend, { begun: WINTER });
  const [{ channelId }] = Object.values(phone.life.pending).filter(({ content }) => content.data.type === 'prayer_time');
  const warnings = [];
  for (const importance of [HIGH, LOW, HIGH]) {
    phone.life.channels[channelId].importance = importance;
    const { texts = [] } = await phone.open();
    warnings.push(texts.includes('Ezanı duymayabilirsiniz'));
  }
  phone.end();
  return [...phone.problems, ...(warnings.join() === 'false,true,false' ? [] : [`The home screen warned: ${warnings}`])];
}

/** Whether the pretended phone drops, cuts off, hushes and mutes adhans as Android does: the other lives rely on it. */
async function strictness() {
  const life = newLife({}, 0);
  const coming = (type, minutes, sound = true) => ({ at: minutes * 60_000, content: { data: { type }, sound } });
  life.pending = { first: coming('prayer_time', 10), silent: coming('post_prayer_dua', 12, false), second: coming('prayer_time', 20), message: coming('friday', 24) };
  for (let index = 0; index < 21; index++) life.pending[`more${index}`] = coming('friday', 100 + index);
  passTime(life, HOUR_MS * 3);
  life.pending = {
    new: coming('prayer_time', 200), message: coming('prayer_time', 210),
    first: coming('friday', 219), second: coming('prayer_time', 220), asleep: coming('prayer_time', 91 * 24 * 60),
  };
  passTime(life, 92 * DAY_MS);
  const newest = newLife({}, 0, 36);
  const { at, content } = coming('prayer_time', 30);
  newest.pending = { first: coming('prayer_time', 10), second: coming('prayer_time', 20), grouped: { at, content: { ...content, threadIdentifier: 'app' } } };
  passTime(newest, HOUR_MS);
  const adhans = [...life.come, ...newest.come]
    .filter(({ type }) => type === 'prayer_time')
    .map(({ isShown, isCutOff, isHushed, isMute }) => (!isShown ? 'dropped' : isCutOff ? 'cut off' : isHushed ? 'hushed' : isMute ? 'mute' : 'heard'));
  const expected = ['heard', 'cut off', 'dropped', 'heard', 'hushed', 'heard', 'mute', 'heard'];
  return adhans.join() === expected.join() ? [] : [`The adhans came as ${adhans.join(', ')}`];
}

export const lives = {
  "what Android doesn't forgive": strictness,
  'a Ramadan with everything on': ramadan({ hasTask: false }),
  'the same with the task at midnight, on Android 16': ramadan({ hasTask: true, android: 36 }),
  '200 days without a touch': untouched,
  'three weeks without a task': withoutTask,
  'a start without place and network': lostPlace,
  'an adhan that the user has silenced': silenced,
};

/** Lives them all at once; resolves with what went wrong. */
export async function liveOnPhones(names = Object.keys(lives)) {
  const { address: backend } = await startBackend({ port: await freePort(9300), env: { BACKEND_TEST: '1' } });
  await fetch(`${backend}/__test/now`, { method: 'PUT', body: JSON.stringify({ now: BACKEND_NOW }) });
  const found = await Promise.all(names.map(async (name) => {
    const begun = Date.now();
    const faults = await lives[name](backend);
    console.log(`        ${name}: ${Math.round((Date.now() - begun) / 1000)} s`);
    return faults.map((fault) => `${name}: ${fault}`);
  }));
  return found.flat();
}
