// What a second of the open home screen costs, on a Ramadan evening: then it has most to show.
import { ms, newPage, row, scriptTimer } from '../lib/bench.mjs';

const WATCHED_SECONDS = 60;
const EVENING = '2026-03-10T17:00:00+03:00';

/** Moves the page's clock and leaves its timers alone: replaced ones would be measured, too. */
function moveClock(now) {
  const Real = Date;
  const shift = new Real(now) - Real.now();
  globalThis.Date = class extends Real {
    constructor(...given) {
      super(...(given.length > 0 ? given : [Real.now() + shift]));
    }
    static now() {
      return Real.now() + shift;
    }
  };
}

/**
 * What a browser takes to write one text a second. That is up to the machine: two copies of the same browser have been
 * seen to differ by half, in this and in the app alike.
 */
async function emptyTick(browser) {
  const page = await browser.newPage();
  await page.setContent('<p>0</p>');
  await page.evaluate(() => {
    const text = document.querySelector('p').firstChild;
    setInterval(() => (text.nodeValue = String(Date.now())), 1000);
  });
  const scriptTime = await scriptTimer(page);
  await page.waitForTimeout(1500);
  const before = await scriptTime();
  await page.waitForTimeout(10_000);
  const time = (await scriptTime()) - before;
  await page.close();
  return time / 10;
}

export async function measure({ browser, app }) {
  const empty = await emptyTick(browser);
  const page = await newPage(browser, app);
  const headers = { 'X-Test-Scope': 'bench-home' };
  await page.context().setExtraHTTPHeaders(headers);
  await page.request.put(`${app}/__test/now`, { headers, data: { now: EVENING } });
  await page.addInitScript(moveClock, EVENING);
  await page.goto(app);
  await page.getByText("İftar'a kalan").waitFor();
  await page.waitForTimeout(3000);
  const scriptTime = await scriptTimer(page);
  const during = async (seconds) => {
    const before = await scriptTime();
    await page.waitForTimeout(seconds * 1000);
    return (await scriptTime()) - before;
  };
  const minute = await during(WATCHED_SECONDS);
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await page.waitForTimeout(500);
  const background = await during(10);
  await page.context().close();

  row('Script time of the open home screen');
  row('  a tick (aim: 2 ms)', ms(minute / WATCHED_SECONDS));
  row('  a tick of an empty page', ms(empty));
  row('  a minute', ms(minute));
  row('  ten seconds in the background', ms(background));
}
