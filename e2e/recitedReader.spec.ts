import type { Page } from '@playwright/test';
import { expect, knownUser, test as base, serveKit, watchErrors } from './support';

/** Opens a reader from the kit, in the way in which the app does. */
const test = base.extend<{ open: (place: string) => Promise<void> }>({
  storageState: knownUser(),
  open: async ({ page }, run) => {
    const errors = watchErrors(page);
    await serveKit(page);
    await run(async (place) => {
      await page.goto('/?section=readers&lang=en');
      await press(page, place);
    });
    expect(errors).toEqual([]);
  },
});

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).first().click();

const swipe = async (page: Page, by: number) => {
  const mouse = await page.context().newCDPSession(page);
  const send = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', step: number) =>
    mouse.send('Input.dispatchMouseEvent', { type, x: 195 + by * (step / 8 - 0.5), y: 400, button: 'left', buttons: Number(type !== 'mouseReleased'), clickCount: 1 });
  // Both at once: on a busy machine a press would have become a long one by the time it moves.
  await Promise.all([send('mousePressed', 0), send('mouseMoved', 1)]);
  for (let step = 2; step <= 8; step++) await send('mouseMoved', step);
  await send('mouseReleased', 8);
};

/** Where the user was last, as the device keeps it. */
const lastPlace = (page: Page) =>
  page.evaluate(() => {
    const { cursor } = JSON.parse(localStorage.getItem('progress-store') ?? '{}').state ?? {};
    return cursor && `${cursor.surahId}:${cursor.verseNumber}`;
  });

// The longest verse of all: however slow the machine is, it still plays at the end.
test('the recitation goes on through settings, another mode and the mini player, which leads back to its verse', async ({ page, open }) => {
  await open('verse 2:282');
  await expect(page.getByText('Al-Baqarah 2:282')).toBeInViewport();
  await press(page, 'Play');
  const strip = page.getByRole('button', { name: /^Open full player, .* Verse 282$/ });
  await strip.click();
  await press(page, /^Speed/);
  await expect(page.getByRole('button', { name: 'Speed: 1.25x' })).toBeVisible();
  await press(page, 'Close player');

  await press(page, 'Settings');
  await press(page, 'Arabic +');
  await page.getByRole('radio', { name: 'Verse' }).click();
  await press(page, 'More Settings');
  await press(page, /^Other Reciters/);
  const sound = page.waitForResponse(/minshawi/);
  await page.getByRole('radio', { name: /Minshawi/ }).click();
  await sound;
  await page.keyboard.press('Escape');
  await expect(page.getByText('Al-Baqarah · Verse 282').first()).toBeVisible();
  await expect(strip).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pause' })).toBeVisible();

  await press(page, 'Go back');
  await press(page, 'Next');
  await press(page, /Verse 283/);
  await expect(page.getByText('Al-Baqarah · Verse 283').first()).toBeVisible();
  // Only the reader's own: the small player is gone, and its button with it.
  await expect(page.getByRole('button', { name: 'Pause' })).toHaveCount(1);
});

test('verse by verse and page by page, the place is kept', async ({ page, open }) => {
  await open('surah 2 by verses');
  await expect(page.getByRole('button', { name: 'Verse 1, Al-Baqarah' })).toBeVisible();
  await swipe(page, -200);
  await expect(page.getByText('Al-Baqarah · Verse 2', { exact: true })).toBeVisible();
  await press(page, 'Next');
  await expect(page.getByText('Al-Baqarah · Verse 3', { exact: true })).toBeVisible();
  await press(page, 'Go back');
  await expect.poll(() => lastPlace(page)).toBe('2:3');

  await press(page, 'page 77');
  await expect(page.getByRole('img', { name: 'Page 77' })).toBeVisible();
  // The next page is there before it is turned to.
  for (const next of [78, 79]) {
    await expect(page.getByAltText(`Page ${next}`)).toBeAttached();
    await swipe(page, 200);
    await expect(page.getByRole('heading', { name: `Page ${next}` })).toBeVisible();
    await expect(page.getByRole('img', { name: `Page ${next}` })).toBeInViewport();
  }
  // Back, and beyond the page at which the reader was opened.
  for (const earlier of [78, 77, 76]) {
    await swipe(page, -200);
    await expect(page.getByRole('heading', { name: `Page ${earlier}` })).toBeVisible();
    await expect(page.getByText(`${earlier}/604`)).toBeVisible();
  }
  for (const next of [77, 78, 79]) {
    await swipe(page, 200);
    await expect(page.getByRole('heading', { name: `Page ${next}` })).toBeVisible();
  }
  await press(page, 'Go back');
  await expect.poll(() => lastPlace(page)).toBe('4:12');
});

test('a recitation that cannot be loaded says so, and goes on at a touch once it can', async ({ page, open, backend }) => {
  // The verses come late. Until then there is nothing to play, and the press must not be lost.
  await backend.obey([
    { path: '/quran/audio', status: 503 },
    { path: '/api/v1/content/surahs/1', delay: 2000 },
  ]);
  await open('surah 1');
  await press(page, 'Play');
  await expect(page.getByRole('button', { name: /An error occurred/ })).toBeVisible();
  await backend.obey([]);
  await press(page, 'Play');
  await expect(page.getByRole('button', { name: /Open full player, .* Verse/ })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pause' })).toBeVisible();
});

test('by keyboard a recitation is started and its player opened and closed without losing the place', async ({ page, open }) => {
  await open('surah 114');
  const play = page.getByRole('button', { name: 'Play', exact: true });
  await expect(play).toBeEnabled();
  await play.focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Pause' })).toBeFocused();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Minimize player' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: /^Open full player/ })).toBeFocused();
});

test('the last verse of a surah, too, is recited above the opened player', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: "Kur'an" }).click();
  await press(page, /^Fatiha, /);
  await press(page, 'Oynat');
  await press(page, /^Tam oynatıcıyı aç, .*Ayet/);
  // With "repeat" on the last verse comes again, however slow the machine is.
  await press(page, 'Tekrar Kapalı');
  for (let verse = 1; verse < 6; verse++) await press(page, 'Sonraki');
  const player = page.getByRole('button', { name: 'Oynatıcıyı küçült' });
  const room = async () => {
    if (!(await page.getByText(/Ayet 7\W*$/).isVisible())) return null;
    const [verse, edge] = [await page.getByText('Fatiha 1:7').boundingBox(), await player.boundingBox()];
    return verse && edge && edge.y - verse.y;
  };
  await expect.poll(room).toBeGreaterThan(100);
});
