import { expect, type Page, test } from '@playwright/test';
import { ISTANBUL, knownUser } from './support';

const JAKARTA = { latitude: -6.2, longitude: 106.82 };
/** So long the app waits for an answer to its questions. */
const LIMIT = 15_000;
const SAMPLES_SHOWN = 5000;

/** What the user does with the browser's two questions; "ignored" leaves one open for ever. */
interface Answers {
  location?: 'granted' | 'denied' | 'ignored';
  notifications?: 'granted' | 'denied' | 'ignored';
}

async function start(page: Page, { location = 'granted', notifications = 'granted' }: Answers = {}, address = '/') {
  await page.context().grantPermissions(location === 'granted' ? ['geolocation'] : []);
  await page.addInitScript(
    ([place, notify]) => {
      const never = new Promise<never>(() => {});
      if (place === 'ignored') {
        navigator.permissions.query = async () => ({ state: 'prompt' }) as PermissionStatus;
        navigator.geolocation.getCurrentPosition = () => {};
      }
      Notification.requestPermission = async () => (notify === 'ignored' ? never : notify);
    },
    [location, notifications] as const,
  );
  await page.clock.install();
  await page.goto(address);
}

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** The tab bar's selected tab. Those of a card on the home screen come before it, and the offer of a method may already cover it. */
const selectedTab = (page: Page) => page.getByRole('tab', { selected: true, includeHidden: true }).last();
const expectHome = (page: Page) => expect(selectedTab(page)).toBeVisible();
const chosen = (page: Page) => page.evaluate(() => [localStorage.getItem('calculation_method'), localStorage.getItem('madhab')]);

test.use({ geolocation: JAKARTA });

for (const { locale, next, title, prayer } of [
  { locale: 'tr-TR', next: 'DEVAM', title: /^Konumunuzu/, prayer: /^Öğle \d\d:\d\d$/ },
  { locale: 'en-GB', next: 'CONTINUE', title: /^We use your location/, prayer: /^Dhuhr \d\d:\d\d$/ },
  { locale: 'ar-SA', next: 'متابعة', title: /^نستخدم موقعك/, prayer: /^الظهر \d\d:\d\d$/ },
]) {
  test.describe(locale, () => {
    test.use({ locale });

    test('a new user sees the times of their place, and the next start goes straight home', async ({ page }) => {
      const asked: string[] = [];
      page.on('request', (request) => request.url().includes('/prayer-times?') && asked.push(request.url()));
      await start(page);
      await expect(page.getByRole('heading', { name: title })).toBeVisible();
      await expect(page.getByLabel(prayer)).toBeVisible();
      await expect.poll(() => asked).toContainEqual(expect.stringMatching(/method=kemenag&madhab=shafi/));
      await button(page, next).click();
      await expect(page.getByLabel(/12:38/)).toBeVisible();
      await page.clock.runFor(SAMPLES_SHOWN);
      await expectHome(page);
      expect(await chosen(page)).toEqual(['kemenag', 'shafi']);

      await page.reload();
      await expectHome(page);
    });
  });
}

for (const answers of [
  { location: 'denied', notifications: 'denied' },
  { location: 'ignored', notifications: 'denied' },
  { location: 'denied', notifications: 'ignored' },
] as const) {
  test(`location ${answers.location}, notifications ${answers.notifications}: the app opens all the same`, async ({ page }) => {
    await start(page, answers);
    if (answers.location === 'ignored' || answers.notifications === 'ignored') {
      await expect(button(page, 'LÜTFEN BEKLEYİN...')).toBeVisible();
      await page.clock.runFor(LIMIT);
    }
    await expectHome(page);
    await button(page, 'Bu vakitler İstanbul için Şehrinizi seçin').click();
    await expect(button(page, 'Mevcut Konumumu Kullan')).toBeVisible();
  });
}

test('closed on the way, it goes on where it was', async ({ page }) => {
  await start(page);
  await expect(page.getByLabel(/^Öğle/)).toBeVisible();
  await page.reload();
  await expect(page.getByLabel(/^Öğle/)).toBeVisible();
  await button(page, 'DEVAM').click();
  await expect(page.getByLabel(/12:38/)).toBeVisible();
  await page.reload();
  await expect(page.getByLabel(/12:38/)).toBeVisible();
  await page.clock.runFor(SAMPLES_SHOWN);
  await expectHome(page);
  expect(await chosen(page)).toEqual(['kemenag', 'shafi']);
});

test('the city can be picked by hand while the location is asked for', async ({ page }) => {
  await start(page, { location: 'ignored' });
  await button(page, 'Konumu elle seçin').click();
  await page.clock.runFor(2 * LIMIT);
  await page.getByPlaceholder(/^Şehir/).fill('kadıköy');
  await page.getByRole('button', { name: /^Kadıköy/ }).first().click();
  await expect(page.getByPlaceholder(/^Şehir/)).toBeHidden();
  await expect(page.getByText('Kadıköy', { exact: true })).toBeVisible();
  await expect(page.getByLabel(/^Öğle/)).toBeVisible();
  await button(page, 'DEVAM').click();
  await expect(page.getByLabel(/12:38/)).toBeVisible();
  await page.clock.runFor(SAMPLES_SHOWN);
  await expectHome(page);
  expect(await chosen(page)).toEqual(['diyanet', 'hanafi']);
});

test.describe('someone with a place whose sign of the first run got damaged', () => {
  test.use({ storageState: knownUser(ISTANBUL, { '@onboarding_done': '"tru', '@kestrun_selected_language': 'de', calculation_method: 'mwl' }) });

  test('is no newcomer', async ({ page }) => {
    await page.goto('/');
    await expect(page.getByRole('button', { name: /^İstanbul/ })).toBeVisible();
    await expectHome(page);
  });
});

test('the first run leaves a stored language and method alone', async ({ page }) => {
  await page.addInitScript(() => {
    localStorage.setItem('@kestrun_selected_language', 'de');
    localStorage.setItem('calculation_method', 'mwl');
  });
  await start(page, { location: 'denied', notifications: 'denied' });
  await expectHome(page);
  await expect(selectedTab(page)).toHaveAccessibleName(/^Start/);
  expect(await chosen(page)).toEqual(['mwl', 'hanafi']);
});

test("a friend's link that brought somebody here opens its screen after the first run", async ({ page }) => {
  await start(page, { location: 'denied', notifications: 'denied' }, '/?link=selvor://tasbih');
  await expect(page.getByRole('heading', { name: 'Tesbih' })).toBeVisible();
  await button(page, 'Geri').click();
  await expectHome(page);
});
