// How long it takes until a verse stands ready as a picture.
import { median, ms, newPage, row } from '../lib/bench.mjs';

const RUNS = 7;

export async function measure({ browser, app }) {
  const page = await newPage(browser, app);
  // The card grows when the day's texts arrive.
  await page.goto(app, { waitUntil: 'networkidle' });
  const card = page.getByRole('tablist', { name: 'Günün içeriği' }).locator('..');
  await card.getByRole('button', { name: 'Paylaş' }).click();
  const send = page.getByRole('dialog').getByRole('button', { name: 'Paylaş' });
  await send.waitFor();
  await page.waitForTimeout(1500);

  const times = [];
  for (let run = 0; run < RUNS; run++) {
    // By the page's own clock, from the press until the finished file is handed over as a download.
    const finished = page.evaluate(
      () =>
        new Promise((resolve) => {
          document.addEventListener('pointerdown', () => (window.pressed = performance.now()), { capture: true, once: true });
          HTMLAnchorElement.prototype.click = () => resolve(performance.now() - window.pressed);
        }),
    );
    await send.click();
    times.push(await finished);
    await page.waitForTimeout(300);
  }
  await page.context().close();

  row('A verse as a picture, 350 ms of rest included');
  row('  the first one (aim: 700 ms)', ms(times[0]));
  row('  each later one', ms(median(times.slice(1))));
}
