// What the Quran library computes after each change of the reading progress.
import { ms, newPage, row, serveApp } from '../lib/bench.mjs';

export async function measure({ browser }) {
  const kit = await serveApp('dist-kit', { EXPO_PUBLIC_ENTRY: 'kit' }, ['e2e/kit']);
  const page = await newPage(browser, kit);
  await page.goto(`${kit}/?section=marks`);
  await page.getByRole('button', { name: 'time the library' }).click();
  const time = page.getByTestId('time');
  await time.filter({ hasText: /\d/ }).waitFor();
  row('604 page states and 144 percentages (aim: 5 ms)', ms(Number(await time.textContent())));
  await page.context().close();
}
