// Whether the Quran reader stays smooth: while somebody scrolls through the longest surah, and while its longest verse is recited.
import { ms, newPage, row, scriptTimer, serveApp } from '../lib/bench.mjs';

const SLOWED = 4;
const SLOW_FRAME_MS = 33;
const SCROLLED_SECONDS = 10;
/** In points, somewhat faster than anybody reads. */
const POINTS_A_FRAME = 2;
const POSITIONS_A_SECOND = 20;
const SETTINGS = { showMeal: true, showOkunus: true, showTajweed: true, showWordHighlight: true };

/** Runs in the page: the time between one frame and the next, while the list scrolls by so many points at each. */
async function watchFrames({ seconds, points }) {
  const list = [...document.querySelectorAll('div')].findLast((node) => node.scrollHeight > 50_000 && node.clientHeight < 1000);
  const frames = [];
  const end = performance.now() + seconds * 1000;
  for (let before = performance.now(); before < end; ) {
    const now = await new Promise(requestAnimationFrame);
    frames.push(now - before);
    before = now;
    if (points) list.scrollTop += points;
  }
  return frames.slice(1);
}

export async function measure({ browser }) {
  const kit = await serveApp('dist-kit', { EXPO_PUBLIC_ENTRY: 'kit' }, ['e2e/kit']);
  const openReader = async (place, verse) => {
    const page = await newPage(browser, kit, { 'quran-store': JSON.stringify({ state: SETTINGS, version: 2 }) });
    await page.goto(`${kit}/?section=readers`);
    // The second opening counts: by then the screen is loaded, and the surah is there.
    const go = async () => {
      const start = Date.now();
      await page.getByRole('button', { name: place, exact: true }).click();
      await page.getByRole('button', { name: new RegExp(`^Ayet ${verse},`) }).waitFor();
      return Date.now() - start;
    };
    await go();
    await page.getByRole('button', { name: 'Geri git' }).click();
    await page.waitForTimeout(2000);
    const opening = await go();
    await page.waitForTimeout(2000);
    const session = await page.context().newCDPSession(page);
    const slowDown = (rate) => session.send('Emulation.setCPUThrottlingRate', { rate });
    return { page, opening, slowDown };
  };
  const told = (frames) => `${frames.filter((frame) => frame > SLOW_FRAME_MS).length}/${frames.length}`;

  const scrolled = await openReader('surah 2', 1);
  await scrolled.slowDown(SLOWED);
  const reading = await scrolled.page.evaluate(watchFrames, { seconds: SCROLLED_SECONDS, points: POINTS_A_FRAME });
  await scrolled.page.context().close();

  const recited = await openReader('verse 2:282', 282);
  await recited.page.getByRole('button', { name: 'Oynat' }).first().click();
  await recited.page.waitForTimeout(3000);
  const scriptTime = await scriptTimer(recited.page);
  const before = await scriptTime();
  await recited.page.waitForTimeout(5000);
  const script = (await scriptTime()) - before;
  await recited.slowDown(SLOWED);
  const listening = await recited.page.evaluate(watchFrames, { seconds: SCROLLED_SECONDS, points: 0 });
  await recited.page.context().close();

  row('The reader, with translation, reading and tajweed');
  row('  from the tap on surah 2 to its first verse (aim: 400 ms)', ms(scrolled.opening));
  row('  frames over 33 ms while scrolling (aim: 1 in 100)', told(reading));
  row('  the same while 2:282 is recited (aim: none)', told(listening));
  row('  script time of a position (aim: 2 ms)', ms(script / 5 / POSITIONS_A_SECOND));
}
