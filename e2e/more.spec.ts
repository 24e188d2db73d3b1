import { expect, ISTANBUL, knownUser, test, WHOLLY } from './support';

test.use({ storageState: knownUser() });

test('a word leads to its setting, and the choice stays', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha' }).click();
  const field = page.getByRole('textbox', { name: 'Özellik arama' });
  for (const word of ['Xyz yok', 'koyu', 'KOYU']) {
    await field.fill(word);
    if (word === 'Xyz yok') await expect(page.getByRole('alert')).toBeVisible();
  }
  await page.getByRole('button', { name: 'Renk Modu' }).click();
  await page.getByRole('radio', { name: /Koyu/ }).click();
  await expect(page.getByRole('button', { name: /Renk Modu/ })).toContainText('Koyu');
  expect(await page.evaluate(() => localStorage.getItem('@kestrun_color_scheme'))).toBe('dark');
});

test('a verse is found by its name, too', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha' }).click();
  await page.getByRole('textbox', { name: 'Özellik arama' }).fill('Ayetel Kürsi');
  await page.getByRole('button', { name: 'Bakara' }).click();
  await expect(page.getByRole('button', { name: 'Ayet 255, Bakara' })).toBeInViewport();
});

test.describe('in German', () => {
  test.use({ storageState: knownUser(ISTANBUL, { '@kestrun_selected_language': 'de' }) });

  test('a word leads to the tab that it belongs to', async ({ page }) => {
    await page.goto('/');
    for (const [word, result, heading] of [
      ['Koran', 'Koran', 'Der edle Koran'],
      ['qibla', 'Qibla', 'Qibla finden'],
      ['Iftar', 'Gebetszeiten', 'Gebetszeiten'],
      ['ramadan', 'Gebetszeiten', 'Gebetszeiten'],
    ] as const) {
      await page.getByRole('tab', { name: 'Mehr' }).click();
      await page.getByRole('textbox', { name: 'Funktionen suchen' }).fill(word);
      await page.getByRole('button', { name: result, exact: true }).click();
      await expect(page.getByRole('heading', { name: heading }).first()).toBeVisible();
    }
  });
});

test('silent mode and haptics are what they were after a restart', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha' }).click();
  await page.getByRole('button', { name: 'Ayarlar', exact: true }).click();
  const silent = page.getByRole('switch', { name: /Sessiz/ });
  await silent.click();
  await expect(silent).toBeChecked();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('@kestrun_notification_settings_v2'))).toContain('"silentMode":true');
  await page.getByRole('switch', { name: /Titreşim/ }).click();
  await expect.poll(() => page.evaluate(() => localStorage.getItem('@kestrun_haptics'))).toBe('false');
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha' }).click();
  await page.getByRole('button', { name: 'Ayarlar', exact: true }).click();
  await expect(page.getByRole('switch', { name: /Sessiz/ })).toBeChecked();
  await expect(page.getByRole('switch', { name: /Titreşim/ })).not.toBeChecked();
});

test('a question is found by a word of its answer', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha' }).click();
  await page.getByRole('textbox', { name: 'Özellik arama' }).fill('sss');
  await page.getByRole('button', { name: /SSS/ }).click();
  await page.getByRole('textbox').last().fill('PUSULA');
  const question = page.getByRole('button', { name: /kıble/i }).last();
  await question.click();
  await expect(question).toHaveAttribute('aria-expanded', 'true');
});

test.describe('in Cairo', () => {
  test.use({ storageState: knownUser({ latitude: 30.0444, longitude: 31.2357, city: 'Kahire', country: 'Mısır', timezone: 'Africa/Cairo' }) });

  test('the method that is usual there is the recommended one', async ({ page }) => {
    await page.goto('/');
    await page.getByRole('tab', { name: 'Daha' }).click();
    await page.getByRole('button', { name: 'Ayarlar', exact: true }).click();
    await page.getByRole('button', { name: /Hesaplama Yöntemi/ }).click();
    await expect(page.getByRole('radio', { name: /önerilen/ })).toHaveAccessibleName(/Mısır/);
  });

  test('the afternoon prayer begins by the chosen madhab, also after a restart', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByRole('button', { name: /^İkindi, / })).toBeVisible();
    await page.getByRole('tab', { name: 'Daha' }).click();
    await page.getByRole('button', { name: 'Ayarlar', exact: true }).click();
    await page.getByRole('button', { name: /Hesaplama Yöntemi/ }).click();
    await expect(page.getByRole('radio', { name: /^Daha erken/ })).toBeChecked();
    const later = page.getByRole('radio', { name: /^Daha geç \(Hanefi\), / });
    const [time] = /\d\d:\d\d/.exec((await later.getAttribute('aria-label'))!)!;
    await later.click();
    await expect(page.getByText('İkindi · Daha geç (Hanefi)')).toBeVisible();
    await page.goto('/');
    await expect(page.getByRole('button', { name: new RegExp(`^İkindi, ${time}`) })).toBeVisible();
  });
});

test('a long list of choices opens where the chosen one is', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'Daha' }).click();
  await page.getByRole('button', { name: 'Ayarlar', exact: true }).click();
  const method = page.getByRole('button', { name: /^Hesaplama Yöntemi/ });
  await method.click();
  const last = page.getByRole('radio', { name: /^Tahran/ });
  await expect(last).not.toBeInViewport();
  await last.click();
  await method.click();
  await expect(last).toBeChecked();
  await expect(last).toBeInViewport(WHOLLY);
});
