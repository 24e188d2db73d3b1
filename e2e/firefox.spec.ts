import { expect, test } from '@playwright/test';
import { installedFirefox, openFirefox } from './firefox';
import { ISTANBUL, knownUser } from './support';

test('home, reader, qibla and account also work in Firefox', async ({ baseURL }) => {
  test.skip(!installedFirefox, 'This machine has no Firefox.');
  const page = await openFirefox(installedFirefox!);
  try {
    const state = knownUser(ISTANBUL, { '@kestrun_selected_language': 'tr' }) as { origins: { localStorage: { name: string; value: string }[] }[] };
    // The storage is filled on a page of the same origin that isn't the app.
    await page.open(`${baseURL}/maplibre-gl.css`);
    await page.run(`for (const { name, value } of ${JSON.stringify(state.origins[0]!.localStorage)}) localStorage.setItem(name, value)`);
    await page.open(baseURL!);
    await page.find('button', 'Öğle, ');

    await page.press('tab', "Kur'an");
    await page.press('button', 'Fatiha, ');
    await page.find('button', 'Ayet 7, Fatiha');
    await page.press('button', 'Geri');

    await page.press('tab', 'Kıble');
    await page.find('text', '151,6°');

    await page.press('tab', 'Ana');
    await page.press('button', 'Profil');
    await page.press('button', 'E-posta ile Kayıt Ol');
    await page.press('textbox', 'İsim');
    await page.type('Ayşe Yılmaz');
    await page.press('textbox', 'E-posta adresi');
    await page.type(`ayse-${Date.now()}@example.org`);
    await page.press('textbox', 'Şifre');
    await page.type('gizli sözüm');
    await page.press('checkbox', '');
    await page.press('button', 'Hesap Oluştur');
    await page.find('button', 'Ayşe Yılmaz');
    expect(page.errors).toEqual([]);
  } finally {
    await page.close();
  }
});
