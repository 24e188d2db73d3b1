// How long the Quran library lets its user wait, and what it computes after each change of the reading progress.
import { median, ms, newPage, row, scriptTimer, serveApp } from '../lib/bench.mjs';

const RUNS = 5;
const SCROLLED_FRAMES = 200;

/** Runs in the page: from the tap until what it asks for is on show. */
async function timeTap([tapped, wanted]) {
  const begin = performance.now();
  document.querySelector(tapped).click();
  // An element can be in the document and still be hidden, with a height of 0, so its height is
  // asked for as well. The check comes once a frame, which makes a frame the finest step of the
  // result. Nothing ends the wait if the element never shows.
  while (!document.querySelector(wanted)?.getBoundingClientRect().height) await new Promise(requestAnimationFrame);
  return performance.now() - begin;
}

/** Runs in the page: to and fro, where all rows are drawn already. */
async function scrollToAndFro(frames) {
  // Inner elements come after outer ones in the document, so the last match is the innermost list.
  // The bounds on its height pass over small boxes and very tall wrappers.
  const list = [...document.querySelectorAll('div')].findLast((node) => node.scrollHeight > 2000 && node.clientHeight > 400 && node.clientHeight < 1000);
  for (let frame = 0; frame < frames; frame++) {
    // Runs from 20 to 59 and jumps back, so the list keeps to a short stretch.
    list.scrollTop = 20 + (frame % 40);
    await new Promise(requestAnimationFrame);
  }
}

async function measureTab(browser, app) {
  const toRows = [];
  const toPages = [];
  let scrolling = 0;
  // Each run closes its context at the end, so the next does not profit from a tab that is already
  // open.
  for (let run = 0; run < RUNS; run++) {
    const page = await newPage(browser, app);
    await page.goto(app);
    await page.getByRole('tab', { name: /^Kur'an/ }).waitFor();
    await page.waitForTimeout(3000);
    toRows.push(await page.evaluate(timeTap, [`[role=tab][aria-label^="Kur'an"]`, '[aria-label^="Fatiha, "]']));
    await page.waitForTimeout(1500);
    toPages.push(await page.evaluate(timeTap, ['[role=tab][aria-label="Sayfa"]', 'button[aria-label="1"]']));
    // Scrolling is measured once, after the last run has taken both its tap times, so it cannot
    // disturb them.
    if (run === RUNS - 1) {
      await page.waitForTimeout(1500);
      const scriptTime = await scriptTimer(page);
      const before = await scriptTime();
      await page.evaluate(scrollToAndFro, SCROLLED_FRAMES);
      scrolling = ((await scriptTime()) - before) / SCROLLED_FRAMES;
    }
    await page.context().close();
  }
  row('The Quran tab');
  row('  from the tap to its first rows (aim: 500 ms)', ms(median(toRows)));
  row('  from "Page" to the grid (aim: 200 ms)', ms(median(toPages)));
  row('  script time of a scrolled frame', ms(scrolling));
}

export async function measure({ browser, app }) {
  await measureTab(browser, app);
  const kit = await serveApp('dist-kit', { EXPO_PUBLIC_ENTRY: 'kit' }, ['e2e/kit']);
  const page = await newPage(browser, kit);
  await page.goto(`${kit}/?section=marks`);
  await page.getByRole('button', { name: 'time the library' }).click();
  const time = page.getByTestId('time');
  // Waits for a digit, since the element may be there before its result. The text must be a bare
  // number for `Number` to read it.
  await time.filter({ hasText: /\d/ }).waitFor();
  row('  604 page states and 144 percentages (aim: 5 ms)', ms(Number(await time.textContent())));
  await page.context().close();
}
