// How long it takes until a verse stands ready as a picture.
import { median, ms, newPage, row } from '../lib/bench.mjs';

const RUNS = 7;

export async function measure({ browser, app }) {
  const page = await newPage(browser, app);
  await page.goto(app);
  const card = page.getByRole('tablist', { name: 'Günün içeriği' }).locator('..');
  await card.getByRole('button', { name: 'Paylaş' }).click();
  const send = page.getByRole('dialog').getByRole('button', { name: 'Paylaş' });
  await send.waitFor();
  await page.waitForTimeout(1500);

  // The page's own clock: from the press until the finished file is handed over as a download.
  await page.evaluate(() => {
    window.times = [];
    let pressed = 0;
    document.addEventListener('pointerdown', () => (pressed = performance.now()), true);
    HTMLAnchorElement.prototype.click = () => window.times.push(performance.now() - pressed);
  });
  for (let run = 1; run <= RUNS; run++) {
    await send.click();
    await page.waitForFunction((count) => window.times.length === count, run);
    await page.waitForTimeout(300);
  }
  const [first, ...others] = await page.evaluate(() => window.times);
  await page.context().close();

  row('A verse as a picture, 350 ms of rest included');
  row('  the first one (aim: 700 ms)', ms(first));
  row('  each later one', ms(median(others)));
}
