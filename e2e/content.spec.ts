import { expect, knownUser, test } from './support';

test.use({ storageState: knownUser() });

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
