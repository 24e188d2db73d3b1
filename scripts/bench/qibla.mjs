// What each of the fifty headings costs that a compass tells in a second.
import { ISTANBUL } from '../../e2e/support.ts';
import { ms, newPage, row, scriptTimer } from '../lib/bench.mjs';

const SECONDS = 10;
const HEADINGS_PER_SECOND = 50;

export async function measure({ browser, app }) {
  const page = await newPage(browser, app);
  // Permission and place are set before the page opens, so the app finds both at its first
  // question.
  await page.context().grantPermissions(['geolocation']);
  await page.context().setGeolocation(ISTANBUL);
  await page.goto(app);
  await page.getByRole('tab', { name: 'Kıble' }).click();
  // The distance appears only once the place is known, so the measuring starts on a finished
  // screen.
  await page.getByText('2.405 km').waitFor();
  await page.waitForTimeout(3000);
  const scriptTime = await scriptTimer(page);

  /** Turns the phone by `step` degrees with each heading; returns the script time of one. */
  const turning = async (step) => {
    const before = await scriptTime();
    const told = await page.evaluate(
      async ([seconds, perSecond, by]) => {
        const end = performance.now() + seconds * 1000;
        let count = 0;
        while (performance.now() < end) {
          // Wraps after 359, so a step of 1 goes round the circle and a step of 0 repeats the same
          // heading.
          const alpha = (count++ * by) % 360;
          dispatchEvent(new DeviceOrientationEvent('deviceorientationabsolute', { absolute: true, alpha, beta: 0, gamma: 0 }));
          await new Promise((resolve) => setTimeout(resolve, 1000 / perSecond));
        }
        return count;
      },
      [SECONDS, HEADINGS_PER_SECOND, step],
    );
    // Divided by the headings really sent: late timers can make them fewer than the 500 planned.
    return ((await scriptTime()) - before) / told;
  };
  const turningPhone = await turning(1);
  // Not counted: it takes in the jump from the last heading back to 0, so the next run sees a
  // phone already at rest.
  await turning(0);
  const restingPhone = await turning(0);
  await page.context().close();

  row('Script time of a heading on the Qibla screen');
  row('  while the phone turns (aim: 2 ms)', ms(turningPhone));
  row('  while it rests', ms(restingPhone));
}
