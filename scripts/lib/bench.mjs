import { ANNOUNCED, ISTANBUL, knownUser } from '../../e2e/support.ts';
import { buildWeb, freePort, startBackend } from './project.mjs';

/** Builds the app into `directory`, unless it lies there, and serves it; resolves with its address. */
export async function serveApp(directory, env, sources) {
  const { code, output } = await buildWeb(directory, { env, sources });
  if (code !== 0) throw new Error(output);
  const { address } = await startBackend({ port: await freePort(8900), env: { WEB_ROOT: directory, BACKEND_TEST: '1' } });
  return address;
}

/** A page of a user who has been through the first run; `records` are what their phone holds besides. */
export async function newPage(browser, address, records = {}) {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    locale: 'tr-TR',
    timezoneId: ISTANBUL.timezone,
    storageState: knownUser(ISTANBUL, { ...ANNOUNCED, ...records }, address),
  });
  return context.newPage();
}

export const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Reads how many milliseconds of script the page has run so far, without those in which a busy machine kept it waiting. */
export async function scriptTimer(page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  return async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'ScriptDuration').value * 1000;
  };
}

export const row = (name, ...values) => console.log(name.padEnd(50), ...values.map((value) => value.padStart(10)));
export const ms = (value) => `${value.toFixed(value < 10 ? 2 : 0)} ms`;
