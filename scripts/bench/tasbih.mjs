// What a tap on the tasbih costs, and that the fastest thumb loses none.
import { ms, newPage, row, scriptTimer } from '../lib/bench.mjs';

const TAPS = 200;

export async function measure({ browser, app }) {
  const page = await newPage(browser, app);
  await page.goto(`${app}/tasbih`);
  const zone = page.getByRole('progressbar').last();
  await zone.waitFor();
  await page.waitForTimeout(2000);
  const { x, y, width, height } = await zone.boundingBox();
  const scriptTime = await scriptTimer(page);
  const before = await scriptTime();
  for (let tap = 0; tap < TAPS; tap++) await page.mouse.click(x + width / 2, y + height / 2);
  const spent = (await scriptTime()) - before;
  // Leaving writes what was counted.
  await page.getByRole('button', { name: 'Geri', exact: true }).click();
  await page.waitForTimeout(1500);
  const { today } = JSON.parse(await page.evaluate(() => localStorage.getItem('@tasbih_data_v2')));
  await page.context().close();

  const counted = Object.values(today.zikirs).reduce((sum, count) => sum + count, 0);
  row(`Script time of a tap on the tasbih (aim: 4 ms)`, ms(spent / TAPS), `${counted} of ${TAPS}`);
}
