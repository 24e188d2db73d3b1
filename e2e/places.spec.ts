import type { Page } from '@playwright/test';
import { expect, ISTANBUL, knownUser, test, watchErrors } from './support';

test.use({ storageState: knownUser(ISTANBUL, { '@calc_method_intro_shown_v1': 'true' }) });

const city = (page: Page) => page.getByRole('button', { name: /Konum seçmek için dokunun/ });
const field = (page: Page) => page.getByRole('textbox', { name: 'Şehir veya bölge ara...' });

async function openPicker(page: Page) {
  await city(page).click();
  await expect(field(page)).toBeFocused();
}

test('a city found by its Turkish letters becomes the place, and is at hand the next time', async ({ page }) => {
  const errors = watchErrors(page);
  await page.goto('/');
  await openPicker(page);
  await field(page).fill('şişli');
  await page.getByRole('button', { name: 'Şişli, İstanbul, Türkiye' }).click();
  await expect(city(page)).toHaveAccessibleName(/^Şişli/);

  await page.reload();
  await expect(city(page)).toHaveAccessibleName(/^Şişli/);
  await openPicker(page);
  await expect(page.getByRole('heading', { name: 'Son Aramalar' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Şişli, İstanbul, Türkiye' })).toBeVisible();

  await page.keyboard.press('Escape');
  await expect(field(page)).toBeHidden();
  expect(errors).toEqual([]);
});

test("whoever looks up another city's timetable hears that the adhans follow it", async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: 'İmsakiye sekmesi' }).click();
  await page.getByRole('button', { name: 'Konum: İstanbul — değiştirmek için dokunun' }).click();
  await field(page).fill('mekke');
  await page.getByRole('button', { name: 'Mekke, Suudi Arabistan' }).click();
  await expect(page.getByText('Ezanlar da artık buraya göre: Mekke')).toBeVisible();
});

test('whoever has refused the location is told why it is needed, and led to the settings', async ({ page }) => {
  await page.goto('/');
  await openPicker(page);
  await page.getByRole('button', { name: 'Mevcut Konumumu Kullan' }).click();
  const told = page.getByRole('alertdialog', { name: 'Konum İzni Gerekli' });
  await told.getByRole('button', { name: 'Ayarları Aç' }).click();
  await expect(page.getByRole('alertdialog', { name: 'Ayarlar Açılamadı' })).toBeVisible();
});

test('without a network the search says so, and goes on once there is one', async ({ page, context }) => {
  await page.goto('/');
  await openPicker(page);
  await context.setOffline(true);
  await field(page).fill('İzmir');
  await expect(page.getByText('İnternet bağlantınızı kontrol edin')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByRole('button', { name: 'Bornova, İzmir, Türkiye' })).toBeVisible();
});

test('a search that fails is told from one that finds nothing', async ({ page, backend }) => {
  await backend.obey([{ path: '/api/v1/prayer-times/search', status: 503, times: 1 }]);
  await page.goto('/');
  await openPicker(page);
  await field(page).fill('xyzxyz');
  await expect(page.getByText('Bir şeyler yanlış gitti. Lütfen tekrar deneyin.')).toBeVisible();
  await page.getByRole('button', { name: 'Tekrar Dene' }).click();
  await expect(page.getByText('Sonuç Bulunamadı')).toBeVisible();
});

test.describe('in another city than the chosen one', () => {
  test.use({ geolocation: { latitude: 38.42, longitude: 27.14 }, permissions: ['geolocation'] });

  test('the app offers the times there, and follows', async ({ page }) => {
    await page.goto('/');
    const sheet = page.getByRole('dialog', { name: 'Farklı bir konumdasın' });
    // The sheet comes by itself, but late: after its start the app waits before it asks where the phone is.
    const head = sheet.getByText('BUGÜNKÜ VAKİTLER');
    await expect(head).toBeInViewport();
    await expect(sheet.getByText('Yatsı')).not.toBeInViewport();
    const { x, y } = (await head.boundingBox())!;

    // Pulled up by its content, the sheet shows all the times; that is no answer yet.
    await page.mouse.move(x + 50, y + 5);
    await page.mouse.down();
    await page.mouse.move(x + 50, y - 100, { steps: 10 });
    await page.mouse.move(x + 50, y - 300, { steps: 10 });
    await page.mouse.up();
    await expect(sheet.getByText('Yatsı')).toBeInViewport();

    await sheet.getByRole('button', { name: /geç, konum değiştir$/ }).click();
    await expect(page.getByText("Konum GPS'e geçirildi")).toBeVisible();
    await expect(city(page)).not.toHaveAccessibleName(/^İstanbul/);
  });
});

test.describe('in a place that came after the first run', () => {
  const RIYADH = { latitude: 24.7136, longitude: 46.6753, city: 'Riyad', country: 'Suudi Arabistan', timezone: 'Asia/Riyadh' };
  test.use({ storageState: knownUser(RIYADH, { '@calc_method_intro_shown_v1': 'false' }) });

  test('its usual method is selected, as the offer says, and another pick stands', async ({ page }) => {
    await page.goto('/');
    const sheet = page.getByRole('dialog', { name: 'Hesaplama Yöntemi' });
    await expect(sheet.getByText(/^Suudi Arabistan için en yaygın yöntem seçildi/)).toBeVisible();
    const choices = () => page.evaluate(() => [localStorage.getItem('calculation_method'), localStorage.getItem('madhab')]);
    await expect.poll(choices).toEqual(['umm_al_qura', 'shafi']);

    await sheet.getByRole('radio', { name: /MWL/ }).click();
    // The new times set the offer going once more, and it must not undo the pick.
    await page.waitForTimeout(2000);
    expect(await choices()).toEqual(['mwl', 'shafi']);
    await page.reload();
    await expect(page.getByRole('slider')).toBeVisible();
    expect(await choices()).toEqual(['mwl', 'shafi']);
  });
});
