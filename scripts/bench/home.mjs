// What a second of the open home screen costs.
import { ms, newPage, row, scriptTimer } from '../lib/bench.mjs';

const WATCHED_SECONDS = 60;

export async function measure({ browser, app }) {
  const page = await newPage(browser, app);
  await page.goto(app);
  await page.getByText(/\d\d:\d\d/).first().waitFor();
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
  row('  a minute', ms(minute));
  row('  ten seconds in the background', ms(background));
}
