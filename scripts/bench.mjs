// How long the app takes to show the first prayer time, beside an empty app made with the same tools,
// and what a second of the open home screen costs.
import { chromium } from '@playwright/test';
import { ISTANBUL, knownUser } from '../e2e/support.ts';
import { browserLaunchOptions } from './lib/browser.mjs';
import { buildWeb, freePort, startBackend } from './lib/project.mjs';

const RUNS = 9;
const WATCHED_SECONDS = 60;

async function serve(directory, env, sources) {
  const { code, output } = await buildWeb(directory, { env, sources });
  if (code !== 0) throw new Error(output);
  const { address } = await startBackend({ port: await freePort(8900), env: { WEB_ROOT: directory, BACKEND_TEST: '1' } });
  return address;
}

/** Notes the moment at which the page first shows a time of day. */
function noteFirstTime() {
  const look = () => {
    if (/\d\d:\d\d/.test(document.body?.textContent ?? '')) window.firstTime = performance.now();
    else requestAnimationFrame(look);
  };
  look();
}

async function newPage(browser, address) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    locale: 'tr-TR',
    timezoneId: ISTANBUL.timezone,
    storageState: knownUser(ISTANBUL, {}, address),
  });
  await context.addInitScript(noteFirstTime);
  return context.newPage();
}

async function timeToFirstTime(page, address) {
  await page.goto(address);
  const handle = await page.waitForFunction(() => window.firstTime);
  return handle.jsonValue();
}

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

async function measureStart(browser, address) {
  const cold = [];
  const warm = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await newPage(browser, address);
    cold.push(await timeToFirstTime(page, address));
    await page.waitForTimeout(500);
    warm.push(await timeToFirstTime(page, address));
    await page.context().close();
  }
  return { cold: median(cold), warm: median(warm) };
}

async function workDuring(page, session, seconds) {
  const read = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'ScriptDuration').value * 1000;
  };
  const before = await read();
  await page.waitForTimeout(seconds * 1000);
  return (await read()) - before;
}

async function measureHome(browser, address) {
  const page = await newPage(browser, address);
  await timeToFirstTime(page, address);
  await page.waitForTimeout(3000);
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const minute = await workDuring(page, session, WATCHED_SECONDS);
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await page.waitForTimeout(500);
  const background = await workDuring(page, session, 10);
  return { minute, tick: minute / WATCHED_SECONDS, background };
}

const empty = await serve('dist-empty', { EXPO_PUBLIC_ENTRY: 'empty' }, ['e2e/bench']);
const app = await serve('dist');
const browser = await chromium.launch(await browserLaunchOptions());
const baseline = await measureStart(browser, empty);
const start = await measureStart(browser, app);
const home = await measureHome(browser, app);
await browser.close();

const row = (name, ...values) => console.log(name.padEnd(34), ...values.map((value) => value.padStart(10)));
const ms = (value) => `${value.toFixed(value < 10 ? 2 : 0)} ms`;
row('From launch to the first time', 'cold', 'warm');
row('  empty app', ms(baseline.cold), ms(baseline.warm));
row('  this app', ms(start.cold), ms(start.warm));
row('  ratio (aim: 1.5)', (start.cold / baseline.cold).toFixed(2), (start.warm / baseline.warm).toFixed(2));
row('Script time of the open home screen');
row('  a tick (aim: 2 ms)', ms(home.tick));
row('  a minute', ms(home.minute));
row('  ten seconds in the background', ms(home.background));
process.exit(0);
