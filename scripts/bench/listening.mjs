// What it costs to follow a long verse word by word, on a phone a quarter as fast as this machine.
import { ms, newPage, row, scriptTimer, serveApp } from '../lib/bench.mjs';

const WATCHED_MS = 10_000;
const POSITION_EVERY_MS = 50;
const SLOWDOWN = 4;

/** The time between each two frames that the page drew. */
const frames = (page, time) =>
  page.evaluate(
    (duration) =>
      new Promise((resolve) => {
        const times = [];
        const draw = (now) => {
          times.push(now);
          // The first frame at or past the duration ends the watch. Stamps of 0, 16 and 33 give 16
          // and 17: `slice(1)` drops the first frame, which has none before it, and so `index`
          // points at the predecessor.
          if (now - times[0] < duration) requestAnimationFrame(draw);
          else resolve(times.slice(1).map((at, index) => at - times[index]));
        };
        requestAnimationFrame(draw);
      }),
    time,
  );

export async function measure({ browser }) {
  const kit = await serveApp('dist-kit', { EXPO_PUBLIC_ENTRY: 'kit' }, ['e2e/kit']);
  const settings = JSON.stringify({ state: { showWordHighlight: true }, version: 2 });
  const page = await newPage(browser, kit, { 'quran-store': settings });
  await page.goto(`${kit}/?section=readers&lang=en`);
  await page.getByRole('button', { name: 'verse 2:282' }).click();
  await page.getByRole('button', { name: 'Play', exact: true }).click();
  await page.getByRole('button', { name: 'Pause', exact: true }).waitFor();
  await page.waitForTimeout(2000);

  const script = await scriptTimer(page);
  const before = await script();
  await page.waitForTimeout(WATCHED_MS);
  // Shares the time among the 200 positions expected in ten seconds, one every 50 ms; they are not
  // counted.
  const perUpdate = ((await script()) - before) / (WATCHED_MS / POSITION_EVERY_MS);

  const session = await page.context().newCDPSession(page);
  // Comes after the script time was taken, which the slowdown would have stretched.
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.waitForTimeout(1000);
  const drawn = await frames(page, WATCHED_MS);
  await page.context().close();

  row('Verse 2:282, recited with word tracking');
  row('  script for one position (aim: under 2 ms)', ms(perUpdate));
  // Two frames at 60 Hz take 33.3 ms, so the limit of 33.4 counts only gaps longer than one
  // dropped frame.
  row('  frames over 33 ms, slowed four times (aim: none)', `${drawn.filter((time) => time > 33.4).length} of ${drawn.length}`);
}
