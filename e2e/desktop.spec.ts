import { expect, ISTANBUL, knownUser, test, watchErrors } from './support';

const PHONE = { x: 425, y: 34, width: 430, height: 932 };

test.use({ viewport: { width: 1280, height: 1000 }, hasTouch: false, permissions: ['geolocation'], geolocation: ISTANBUL });

for (const [language, layoutDirection] of [['tr', 'ltr'], ['ar', 'rtl']] as const) {
  test.describe(language, () => {
    test.use({ storageState: knownUser(ISTANBUL, { '@kestrun_selected_language': language, layoutDirection }) });

    test('in a wide window the app stands as a phone in the middle, with all that opens inside', async ({ page }) => {
      const errors = watchErrors(page);
      await page.goto('/');
      expect(await page.locator('body').boundingBox()).toEqual(PHONE);
      const bar = { x: PHONE.x + 12, width: PHONE.width - 24 };
      await expect.poll(() => page.getByRole('tablist').last().boundingBox()).toMatchObject(bar);

      await page.getByRole('button', { name: /^İstanbul/ }).first().click();
      const sheet = page.getByRole('dialog');
      await expect(sheet.getByRole('heading')).toBeInViewport();
      expect(await sheet.boundingBox()).toEqual(PHONE);
      await page.keyboard.press('Escape');
      await expect(sheet).toHaveCount(0);
      expect(errors).toEqual([]);
    });
  });
}
