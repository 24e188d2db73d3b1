// How long the app takes to show the first prayer time, beside an empty app made with the same tools.
import { median, ms, newPage, row, serveApp } from '../lib/bench.mjs';

const RUNS = 9;

/** Notes the moment at which the page first shows a time of day. */
function noteFirstTime() {
  const look = () => {
    if (/\d\d:\d\d/.test(document.body?.textContent ?? '')) window.firstTime = performance.now();
    else requestAnimationFrame(look);
  };
  look();
}

async function timeToFirstTime(page, address) {
  await page.goto(address);
  const handle = await page.waitForFunction(() => window.firstTime);
  return handle.jsonValue();
}

async function measureStart(browser, address) {
  const cold = [];
  const warm = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await newPage(browser, address);
    await page.addInitScript(noteFirstTime);
    cold.push(await timeToFirstTime(page, address));
    await page.waitForTimeout(500);
    warm.push(await timeToFirstTime(page, address));
    await page.context().close();
  }
  return { cold: median(cold), warm: median(warm) };
}

export async function measure({ browser, app }) {
  const empty = await measureStart(browser, await serveApp('dist-empty', { EXPO_PUBLIC_ENTRY: 'empty' }, ['e2e/bench']));
  const start = await measureStart(browser, app);
  row('From launch to the first time', 'cold', 'warm');
  row('  empty app', ms(empty.cold), ms(empty.warm));
  row('  this app', ms(start.cold), ms(start.warm));
  row('  ratio (aim: 1.5)', (start.cold / empty.cold).toFixed(2), (start.warm / empty.warm).toFixed(2));
}
