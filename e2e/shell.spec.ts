import { expect, knownUser, test, watchErrors } from './support';

test.use({ storageState: knownUser() });

for (const { link, title } of [
  { link: 'selvor://tasbih', title: 'Tesbih' },
  { link: 'selvor://salawat?from=widget', title: 'Tesbih' },
  { link: 'selvor://ramadan', title: 'İmsakiye' },
  { link: 'selvor://holy-days', title: 'Dini Günler' },
]) {
  test(`${link} opens its screen, with the tabs behind it`, async ({ page }) => {
    const errors = watchErrors(page);
    await page.goto(`/?link=${encodeURIComponent(link)}`);
    await expect(page.getByRole('heading', { name: title })).toBeVisible();
    await page.getByRole('button', { name: 'Geri', exact: true }).click();
    await expect(page.getByRole('tab', { name: 'Ana sekmesi' })).toHaveAttribute('aria-selected', 'true');
    expect(errors).toEqual([]);
  });
}

test('the tab bar trades its tabs for a search field and a way home', async ({ page }) => {
  // Other screens have tabs of their own.
  const tabs = page.getByRole('tab', { name: / sekmesi/ });
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha sekmesi' }).click();
  await expect(page.getByRole('search')).toBeVisible();
  await expect(tabs).toHaveCount(1);
  // The home screen lies behind, out of the keyboard's reach.
  const behind = page.getByRole('button', { name: 'Profil', exact: true, includeHidden: true });
  await behind.focus();
  await expect(behind).not.toBeFocused();
  await page.getByRole('tab', { name: 'Ana sekmesi' }).click();
  await expect(tabs).toHaveCount(5);
  await page.getByRole('tab', { name: "Kur'an sekmesi" }).click();
  await expect(page.getByRole('tab', { name: "Kur'an sekmesi" })).toHaveAttribute('aria-selected', 'true');
});

test('an unknown link opens the home screen', async ({ page }) => {
  await page.goto('/?link=selvor://nowhere/at/all');
  await expect(page.getByRole('tab', { name: 'Ana sekmesi' })).toHaveAttribute('aria-selected', 'true');
});
