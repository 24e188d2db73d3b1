import type { Page } from '@playwright/test';
import { expect, ISTANBUL, knownUser, pullDown, test, watchErrors } from './support';

const API = '/api/v1/prayer-times';

test.use({ storageState: knownUser() });

const strip = (page: Page) => page.getByRole('list', { name: 'Namaz vakitleri' });
const column = (page: Page, name: string) => strip(page).getByRole('button', { name: new RegExp(`^${name}`) });
const countdown = (page: Page) => page.getByRole('slider', { name: 'Geri sayım kartları' });

/** What of the strip's names and times has no room. */
const cutOff = (page: Page) =>
  strip(page)
    .locator('[dir=auto]')
    .evaluateAll((all) => all.filter((text) => text.scrollWidth > text.clientWidth).map((text) => text.textContent));

interface Day {
  hijriDate: string;
  times: Record<string, string>;
}

/** What the backend says of today and tomorrow. */
async function ask(page: Page): Promise<[Day, Day]> {
  const { latitude, longitude } = ISTANBUL;
  const reply = await page.request.get(API, { params: { latitude, longitude, days: 2 } });
  return (await reply.json()).data.prayerTimes;
}

test.describe('in the early afternoon', () => {
  const TODAY = '2026-03-10T13:30:00+03:00';
  const TOMORROW = '2026-03-11T13:30:00+03:00';
  test.beforeEach(async ({ page, backend }) => {
    await backend.setNow(TODAY);
    await page.clock.install({ time: new Date(TODAY) });
  });

  test('one look tells the place, the day and the next prayer, and nothing jumps when they come', async ({ page, backend }) => {
    const errors = watchErrors(page);
    const [{ hijriDate, times }] = await ask(page);
    await backend.obey([{ path: API, delay: 300 }]);
    await page.goto('/');
    await expect(strip(page)).toBeVisible();
    const room = await strip(page).boundingBox();

    await expect(page.getByText(`${hijriDate} · İkindi ${times.ikindi}`)).toBeVisible();
    await expect(page.getByRole('button', { name: /^İstanbul/ })).toBeVisible();
    await expect(countdown(page)).toContainText(`İkindi ${times.ikindi}`);
    await expect(column(page, 'Güneş')).toHaveAccessibleName(`Güneş, ${times.gunes}, geçti`);
    await expect(column(page, 'Öğle')).toHaveAccessibleName(`Öğle, ${times.ogle}, şu anki vakit`);
    expect(await strip(page).boundingBox()).toEqual(room);
    expect(errors).toEqual([]);
  });

  test('without the backend the kept times show, and a refresh that fails says so', async ({ page, backend }) => {
    const [, { hijriDate, times }] = await ask(page);
    await page.goto('/');
    await expect(countdown(page)).toBeVisible();

    await backend.obey([{ path: API, status: 503 }]);
    await page.clock.setSystemTime(new Date(TOMORROW));
    await page.reload();
    await expect(page.getByText(`${hijriDate} · İkindi ${times.ikindi}`)).toBeVisible();
    await pullDown(page, 'Vakitler güncellenemedi');

    await backend.setNow(TOMORROW);
    await backend.obey([]);
    await pullDown(page, 'Namaz vakitleri güncellendi');
  });

  test('no times are shown rather than wrong ones, until they can be had', async ({ page, backend }) => {
    await backend.obey([{ path: API, status: 503 }]);
    await page.goto('/');
    await expect(strip(page).getByText('--:--')).toHaveCount(6);
    await expect(page.getByText(/\d\d:\d\d/)).toHaveCount(0);

    await expect(page.getByRole('button', { name: 'Tekrar Dene' })).toBeVisible();
    await backend.obey([]);
    // The app asks again by itself after a while. A jump of the clock also ends a request that is under way, so it may take several.
    await expect(async () => {
      await page.clock.fastForward(60_000);
      await expect(countdown(page)).toContainText(/İkindi \d\d:\d\d/, { timeout: 3000 });
    }).toPass();
  });
});

test('at midnight the day moves on, towards the same dawn', async ({ page, backend }) => {
  const LATE = '2026-03-10T23:50:00+03:00';
  await backend.setNow(LATE);
  await page.clock.install({ time: new Date(LATE) });
  const [today, tomorrow] = await ask(page);
  const dawn = tomorrow.times.imsak;
  expect(dawn).not.toBe(today.times.imsak);

  await page.goto('/');
  await expect(page.getByText(`${today.hijriDate} · İmsak ${dawn}`)).toBeVisible();
  await expect(column(page, 'İmsak')).toHaveAccessibleName(`İmsak, ${today.times.imsak}, geçti`);

  await page.clock.pauseAt(new Date('2026-03-10T23:59:50+03:00'));
  await page.clock.runFor(15_000);
  await page.clock.resume();
  await expect(page.getByText(`${tomorrow.hijriDate} · İmsak ${dawn}`)).toBeVisible();
  await expect(column(page, 'İmsak')).toHaveAccessibleName(`İmsak, ${dawn}, sonraki vakit`);
  await expect(column(page, 'Yatsı')).toHaveAccessibleName(/şu anki vakit$/);
  await expect(strip(page).getByRole('button', { name: /geçti$/ })).toHaveCount(0);
});

test.describe('on a narrow phone', () => {
  test.use({ viewport: { width: 320, height: 640 } });

  test('the time of a prayer that begins is not cut off', async ({ page, backend }) => {
    const BEFORE = '2026-03-10T13:30:00+03:00';
    await backend.setNow(BEFORE);
    await page.clock.install({ time: new Date(BEFORE) });
    await page.goto('/');
    await expect(column(page, 'İkindi')).toHaveAccessibleName(/sonraki vakit$/);
    await page.clock.fastForward('03:30:00');
    await expect(column(page, 'İkindi')).toHaveAccessibleName(/şu anki vakit$/);
    await expect.poll(() => cutOff(page)).toEqual([]);
  });
});

for (const language of ['de', 'fr']) {
  test.describe(`in ${language}`, () => {
    test.use({ storageState: knownUser(undefined, { '@kestrun_selected_language': language }), viewport: { width: 360, height: 640 } });

    test('the long name of the sunrise is not cut off', async ({ page }) => {
      await page.goto('/');
      const texts = page.getByRole('listitem').locator('[dir=auto]');
      await expect(texts).toHaveCount(12);
      await expect(texts.nth(1)).toHaveText(/\d\d:\d\d/);
      expect(await cutOff(page)).toEqual([]);
    });
  });
}

test('what comes into sight moves the list alone, and not the frame around it', async ({ page }) => {
  await page.goto('/');
  // Scrolls and measures in one go: a frame that has wrongly moved slips back a moment later.
  const moved = await page.getByRole('button', { name: 'Paylaş' }).evaluate((button) => {
    button.scrollIntoView({ block: 'start' });
    const around: string[] = [];
    for (let frame = button.parentElement; frame; frame = frame.parentElement) if (frame.scrollTop > 0) around.push(getComputedStyle(frame).overflowY);
    return around;
  });
  expect(moved).toEqual(['auto']);
});
