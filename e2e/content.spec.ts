import { expect, knownUser, test } from './support';

test.use({ storageState: knownUser(undefined, { '@kestrun_selected_language': 'en' }) });

test('each prayer has its verse in the language of the reader, who keeps it when the backend fails', async ({ page, backend }) => {
  const versesAt = async (time: string, prayer: string) => {
    const now = `2026-03-10T${time}+03:00`;
    await backend.setNow(now);
    await page.clock.setSystemTime(new Date(now));
    await page.goto('/');
    await expect(page.getByText(`For ${prayer} prayer`)).toBeVisible();
    return page.getByText(/, Verse \d+$/).textContent();
  };
  await page.clock.install();
  const noon = await versesAt('13:30:00', 'Dhuhr');
  const afternoon = await versesAt('17:00:00', 'Asr');
  expect(afternoon).not.toBe(noon);
  await backend.obey([{ path: '/api/v1', status: 503 }]);
  expect(await versesAt('17:30:00', 'Asr')).toBe(afternoon);
});

test('texts of the Quran that were opened once are there without a network', async ({ page, context }) => {
  await page.goto('/');
  const versesOf = (path: string) =>
    page.evaluate(async (address) => {
      const reply = await fetch(address);
      const { data } = await reply.json();
      return (data.verses ?? data.ayetler ?? data.kelimeler).length;
    }, `/api/v1/content/${path}?lang=tr&_v=47`);
  const paths = { 'surahs/2': 286, 'verses/juz/30': 564, 'verses/page/604': 15, 'words/112': 15 };
  for (const [path, count] of Object.entries(paths)) expect(await versesOf(path)).toBe(count);
  await context.setOffline(true);
  for (const [path, count] of Object.entries(paths)) expect(await versesOf(path)).toBe(count);
  await expect(versesOf('surahs/3')).rejects.toThrow();
});

test('a long list goes on while the next prayer is near, too', async ({ page }) => {
  await page.clock.install({ time: new Date('2026-03-10T18:55:00+03:00') });
  await page.goto('/esma');
  await page.getByRole('button', { name: '2. Ar-Rahman' }).hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(page.getByRole('button', { name: '40. Al-Muqit' })).toBeAttached({ timeout: 500 });
  }).toPass({ timeout: 10_000 });
});
