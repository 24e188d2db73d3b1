import type { Page } from '@playwright/test';
import { expect, holdLocationQuestion, ISTANBUL, knownUser, serveKit, serveMapStyle, test } from './support';

const ENGLISH = { '@kestrun_selected_language': 'en', '@kestrun_color_scheme': 'light' };
const GREEN = '#34C759';
const ARRIVED = 'You are facing the Qibla';

test.use({ storageState: knownUser(ISTANBUL, ENGLISH), permissions: ['geolocation'] });

/** Points the phone to a magnetic heading, as its browser tells it; `raised` lifts its top edge. */
const point = (page: Page, heading: number, raised = 0) =>
  page.evaluate(
    ([alpha, beta]) =>
      dispatchEvent(new DeviceOrientationEvent('deviceorientationabsolute', { absolute: true, alpha, beta, gamma: 0 })),
    [(((360 - heading) % 360) + 360) % 360, raised] as const,
  );

/** Opens the Qibla from the Quran tab: the home screen would ask the user questions of its own. */
const openTab = async (page: Page) => {
  await page.goto('/verse');
  await page.getByRole('tab', { name: 'Qibla' }).click();
};

const open = async (page: Page) => {
  await page.addInitScript(() => {
    Object.assign(window, { felt: [] });
    navigator.vibrate = (pattern) => (window as unknown as { felt: unknown[] }).felt.push(pattern) > 0;
  });
  await openTab(page);
  await expect(async () => {
    await point(page, 90);
    await expect(page.getByRole('img', { name: /^Qibla compass/ })).toBeVisible({ timeout: 500 });
  }).toPass();
};

const claim = (page: Page) => page.getByText('You Are Facing the Qibla', { exact: true });
const advice = (page: Page) => page.getByLabel(/, \d+ derece$/);

/** What the screen tells the user to do, once it has followed the phone. */
async function settledAdvice(page: Page): Promise<string> {
  const row = page.locator(`[aria-label$=" degrees"], [aria-label$=" degree"], [aria-label="${ARRIVED}"]`);
  let last = '';
  await expect
    .poll(
      async () => {
        const before = last;
        last = (await row.getAttribute('aria-label')) ?? '';
        return last === before;
      },
      { intervals: [250] },
    )
    .toBe(true);
  return last;
}

const CITIES = [
  { city: 'Istanbul', latitude: 41.01, longitude: 28.98, bearing: 151.6, declination: 6.1 },
  { city: 'Jakarta', latitude: -6.2, longitude: 106.85, bearing: 295.1, declination: 0.7 },
  { city: 'New York', latitude: 40.71, longitude: -74.01, bearing: 58.5, declination: -12.5 },
  { city: 'Mombasa', latitude: -4.05, longitude: 39.67, bearing: 0.3, declination: -1.5 },
];

test.describe('around the world', () => {
  test.use({ geolocation: ISTANBUL });

  test('who turns as they are told faces the Kaaba', async ({ page, context }) => {
    await open(page);
    for (const { city, latitude, longitude, bearing, declination } of CITIES) {
      await test.step(city, async () => {
        await context.setGeolocation({ latitude, longitude });
        await expect(page.getByText(`${bearing.toFixed(1)}° `)).toBeVisible();
        let facing = (bearing + 130) % 360;
        for (let turns = 0; turns < 8; turns++) {
          await point(page, facing - declination);
          const told = await settledAdvice(page);
          if (told === ARRIVED) break;
          const degrees = Number(/\d+/.exec(told)?.[0]);
          facing = (facing + (told.includes('left') ? -degrees : degrees) + 360) % 360;
        }
        await expect(claim(page)).toBeVisible();
        expect(Math.abs(((facing - bearing + 540) % 360) - 180)).toBeLessThanOrEqual(3.5);
        await expect(page.locator(`svg [fill="${GREEN}"]`)).not.toHaveCount(0);
        await expect(page.getByTestId('announcements')).toHaveText(ARRIVED);
        expect(await page.evaluate(() => (window as unknown as { felt: unknown[] }).felt.splice(0).length)).toBeGreaterThan(0);
      });
    }
  });
});

test.describe('where the Qibla is north', () => {
  test.use({ geolocation: { latitude: -4.05, longitude: 39.67 } });

  test('nothing is claimed for a raised phone, or on the return to the tab', async ({ page }) => {
    await open(page);
    await point(page, 0, 70);
    await expect(page.getByText('Hold phone parallel to the ground')).toBeVisible();
    await expect(page.getByText('Almost aligned')).toBeVisible();
    await expect(claim(page)).toBeHidden();

    await point(page, 0);
    await expect(claim(page)).toBeVisible();

    await page.getByRole('tab', { name: 'Quran' }).click();
    await page.getByRole('tab', { name: 'Qibla' }).click();
    await expect(page.getByRole('img', { name: /^Qibla compass/ })).toBeVisible();
    await expect(claim(page)).toBeHidden();
    await point(page, 90);
    await expect(page.getByText('Turn left')).toBeVisible();
  });
});

test.describe('who refuses the location', () => {
  const sentence = (page: Page) => page.getByText('No location permission. This is the direction for İstanbul.');

  test('has the way from their city, and from their own place once they allow it', async ({ page, context }) => {
    await context.clearPermissions();
    await open(page);
    await expect(sentence(page)).toBeVisible();
    await expect(page.getByText('151.6° Southeast')).toBeVisible();
    await context.setGeolocation({ latitude: 52.52, longitude: 13.4 });
    await context.grantPermissions(['geolocation']);
    await page.getByRole('tab', { name: 'Quran' }).click();
    await page.getByRole('tab', { name: 'Qibla' }).click();
    await expect(page.getByText('136.7° Southeast')).toBeVisible();
    await expect(sentence(page)).toBeHidden();
  });

  test.describe('and has chosen no city', () => {
    test.use({ storageState: knownUser(ISTANBUL, { ...ENGLISH, '@location_settings_v1': 'null' }) });

    test('can choose one there', async ({ page, context }) => {
      await context.clearPermissions();
      await openTab(page);
      await expect(page.getByText('Location Permission Required')).toBeVisible();
      await page.getByRole('button', { name: 'Select Location' }).click();
      await page.getByRole('textbox').fill('Berlin');
      await page.getByRole('button', { name: /^Berlin/ }).first().click();
      await expect(page.getByText('No location permission. This is the direction for Berlin.')).toBeVisible();
    });
  });
});

test.describe('who leaves the question about the location open', () => {
  test.use({ geolocation: { latitude: 52.52, longitude: 13.4 } });

  test('has the way from their city, and from their own place after the answer', async ({ page, context }) => {
    const allow = await holdLocationQuestion(page);
    await open(page);
    await expect(page.getByText('151.6° Southeast')).toBeVisible();
    await allow();
    await expect(page.getByText('136.7° Southeast')).toBeVisible();
    await context.setGeolocation({ latitude: 41.01, longitude: 28.98 });
    await expect(page.getByText('151.6° Southeast')).toBeVisible();
  });
});

test.describe('without a compass', () => {
  test.use({ geolocation: ISTANBUL });

  test('the app says so, and shows the bearing and the map', async ({ page }) => {
    await openTab(page);
    // A heading that isn't counted from north.
    await page.evaluate(() => dispatchEvent(new DeviceOrientationEvent('deviceorientation', { alpha: 0, beta: 0, gamma: 0 })));
    await expect(page.getByText('This device has no compass')).toBeVisible();
    await expect(page.getByText('151.6° Southeast')).toBeVisible();
    await expect(advice(page)).toBeHidden();
    await expect(page.getByRole('button', { name: /Calibrat/i })).toBeHidden();
    await page.getByRole('button', { name: 'View Qibla direction on map' }).click();
    await expect(page.getByRole('img', { name: /Kaaba 2,40\d km, QIBLA 151\.6°$/ })).toBeVisible();
  });

  test('a browser that cannot draw a map is offered none', async ({ page }) => {
    await page.addInitScript(() => {
      const { getContext } = HTMLCanvasElement.prototype as { getContext: (kind: string, ...more: unknown[]) => unknown };
      Object.assign(HTMLCanvasElement.prototype, {
        getContext(kind: string, ...more: unknown[]) {
          return kind.startsWith('webgl') ? null : getContext.call(this, kind, ...more);
        },
      });
    });
    await openTab(page);
    await expect(page.getByText('151.6° Southeast')).toBeVisible();
    await expect(page.getByRole('button', { name: 'View Qibla direction on map' })).toHaveCount(0);
  });
});

test.describe('the map', () => {
  test.use({ geolocation: ISTANBUL });

  test('shows the way, turns green with the user and leads back', async ({ page }) => {
    await open(page);
    await point(page, 60);
    await page.getByRole('button', { name: 'View Qibla direction on map' }).click();
    const panel = page.getByRole('img', { name: /Kaaba 2,40\d km, QIBLA 151\.6°$/ });
    await expect(panel).toBeVisible();
    await expect(page.getByText('Facing Qibla', { exact: true })).toBeHidden();
    await point(page, 145);
    await expect(page.getByText('Facing Qibla', { exact: true })).toBeVisible();
    await page.getByRole('button', { name: 'Switch to compass view' }).click();
    await expect(claim(page)).toBeVisible();
    await page.getByRole('button', { name: 'View Qibla direction on map' }).click();
    await expect(panel).toBeVisible();
    // Escape stands for the phone's back action.
    await page.keyboard.press('Escape');
    await expect(claim(page)).toBeVisible();
  });

  for (const text of [1, 1.6]) {
    test(`credits its makers above the panel, in letters of ${text}, too`, async ({ page }) => {
      await serveKit(page);
      await serveMapStyle(page);
      await page.goto(`/?screen=Qibla&lang=en&text=${text}`);
      await page.getByRole('button', { name: 'View Qibla direction on map' }).click();
      const credit = (await page.getByText('© Mapmakers').boundingBox())!;
      const panel = page.getByRole('img', { name: /Kaaba 2,40\d km/ });
      // It rises to its place.
      await expect(panel).toHaveCSS('opacity', '1');
      await expect(async () => expect((await panel.boundingBox())!.y).toBeGreaterThanOrEqual(credit.y + credit.height)).toPass();
    });
  }
});

test.describe('in French, on a narrow phone', () => {
  test.use({ storageState: knownUser(ISTANBUL, { '@kestrun_selected_language': 'fr' }), viewport: { width: 360, height: 760 } });

  test('the title shrinks beside the buttons that come later', async ({ page }) => {
    await openTab(page);
    const title = page.getByRole('heading', { name: 'Trouver la qibla' });
    await expect(page.getByRole('button', { name: /le son$/ })).toBeVisible();
    await expect.poll(() => title.evaluate((text) => text.scrollWidth - text.clientWidth)).toBe(0);
  });
});
