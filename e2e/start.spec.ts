import { expect, knownUser, test, watchErrors } from './support';

test('the app starts without an error', async ({ page }) => {
  const errors = watchErrors(page);
  await page.goto('/');
  await expect(page.locator('#root')).not.toBeEmpty();
  expect(errors).toEqual([]);
});

test.describe('on the next visit', () => {
  test.use({ storageState: knownUser() });

  test('the next prayer shows before most of the app is loaded', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByRole('slider')).toBeVisible();

    await page.addInitScript(() => {
      const look = () => {
        if (!/\d\d:\d\d/.test(document.body?.textContent ?? '')) return void requestAnimationFrame(look);
        const scripts = performance.getEntriesByType('resource').filter(({ name }) => name.endsWith('.js')) as PerformanceResourceTiming[];
        const bytes = scripts.reduce((sum, { decodedBodySize }) => sum + decodedBodySize, 0);
        Object.assign(window, { scriptsBeforeFirstTime: bytes / 1000 });
      };
      look();
    });
    await page.reload();
    const loaded = await page.waitForFunction(() => (window as { scriptsBeforeFirstTime?: number }).scriptsBeforeFirstTime);
    const kilobytes = await loaded.jsonValue();
    expect(kilobytes).toBeGreaterThan(100);
    expect(kilobytes).toBeLessThan(550);
  });
});
