import type { Page } from '@playwright/test';
import { expect, knownUser, test, watchErrors, WHOLLY } from './support';

const NOON = '2025-12-25T13:00:00+03:00';

const TEAL = 'rgb(0, 121, 107)';
const ORANGE = 'rgb(255, 149, 0)';
const RED = 'rgb(255, 59, 48)';

const card = (page: Page) => page.getByRole('slider');
const dots = (page: Page) => page.getByRole('tablist', { name: /^Sayfa|^الصفحة/ });
/** The figures of the first page, as one reads them. */
const shown = async (page: Page) => (await card(page).innerText()).replace(/\s/g, '').match(/\d\d:\d\d:\d\d/)?.[0];

/** The bar of the first page: the colour and the share of what is filled. */
const bar = (page: Page) =>
  card(page).evaluate((element) => {
    const thin = [...element.querySelectorAll('div')].filter((part) => part.clientHeight === 4);
    const [track, , fill] = thin.slice(-3);
    return { color: getComputedStyle(fill!).backgroundColor, share: fill!.clientWidth / track!.clientWidth };
  });
/** The places of all texts on the first page, and of the card below it, whatever digits are just rolling there. */
const places = (page: Page) =>
  page.evaluate(() => {
    const pager = document.querySelector('[role=slider]')!;
    const texts = [...pager.firstElementChild!.querySelectorAll<HTMLElement>('div')].filter((part) => part.textContent);
    const below = document.querySelector('[role=list]')!.getBoundingClientRect().top;
    return [below, ...texts.map((text) => [text.offsetLeft, text.offsetTop, text.offsetWidth, text.offsetHeight].join())];
  });

/** Opens the home screen at that moment; from then on its clock runs on by itself. */
async function openAt(page: Page, now: string) {
  await page.clock.install({ time: new Date(now) });
  await page.goto('/');
  await expect(card(page)).toBeVisible();
}

const waysToSwipe = {
  finger: async (page: Page, by: number) => {
    const touch = await page.context().newCDPSession(page);
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
      touch.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: 300 }] });
    await send('touchStart', 195);
    for (let step = 1; step <= 10; step++) await send('touchMove', 195 + (by * step) / 10);
    await send('touchEnd');
  },
  mouse: async (page: Page, by: number) => {
    await page.mouse.move(195, 300);
    await page.mouse.down();
    await page.mouse.move(195 + by, 300, { steps: 10 });
    await page.mouse.up();
  },
};

for (const [language, towardsNext] of [['tr', -250], ['ar', 250]] as const) {
  test.describe(`in the reading direction of ${language}`, () => {
    test.use({
      storageState: knownUser(undefined, {
        '@kestrun_selected_language': language,
        layoutDirection: language === 'ar' ? 'rtl' : 'ltr',
      }),
    });
    for (const [hand, swipe] of Object.entries(waysToSwipe)) {
      test(`the ${hand} turns the page, which is kept`, async ({ page }) => {
        await openAt(page, NOON);
        await expect(dots(page)).toHaveAccessibleName(/1 .* 2$/);
        await swipe(page, towardsNext);
        await expect(dots(page)).toHaveAccessibleName(/2 .* 2$/);
        await page.reload();
        await expect(dots(page)).toHaveAccessibleName(/2 .* 2$/);
        const headings = card(page).getByRole('heading');
        await expect(headings).toBeInViewport(WHOLLY);
        await swipe(page, -towardsNext);
        await expect(dots(page)).toHaveAccessibleName(/1 .* 2$/);
        await expect(headings).not.toBeInViewport();
      });
    }
  });
}

test.describe('as time runs short', () => {
  test.use({ storageState: knownUser() });

  test('the colours tell, and the next prayer takes over on the second', async ({ page }) => {
    const errors = watchErrors(page);
    await openAt(page, '2025-12-25T10:00:00+03:00');
    const noon = (await card(page).getByText(/^Öğle \d\d:\d\d$/).innerText()).slice(-5);
    const goTo = async (secondsLeft: number) => {
      await page.clock.pauseAt(Date.parse(`2025-12-25T${noon}:00+03:00`) - (secondsLeft + 1) * 1000);
      await page.clock.runFor(1000);
    };

    expect((await bar(page)).color).toBe(TEAL);
    await goTo(1200);
    await expect.poll(() => bar(page)).toEqual({ color: ORANGE, share: expect.closeTo(0.93, 2) });
    await goTo(500);
    await expect.poll(() => bar(page)).toEqual({ color: RED, share: expect.closeTo(0.97, 2) });

    await goTo(3);
    for (const left of ['00:00:03', '00:00:02', '00:00:01', '00:00:00']) {
      await expect.poll(() => shown(page)).toBe(left);
      await page.clock.runFor(1000);
    }
    await expect(card(page).getByText(/^İkindi \d\d:\d\d$/)).toBeVisible();
    expect(await shown(page)).toMatch(/^02:/);
    await page.clock.runFor(1000);
    await expect.poll(() => bar(page)).toEqual({ color: TEAL, share: expect.closeTo(0, 2) });
    expect(errors).toEqual([]);
  });

  test('nothing moves but the figures', async ({ page }) => {
    await openAt(page, '2025-12-25T10:00:00+03:00');
    await page.clock.pauseAt(new Date('2025-12-25T10:59:48+03:00'));
    const first = await places(page);
    const figures = new Set<string | undefined>();
    for (let second = 0; second < 13; second++) {
      await page.clock.runFor(1000);
      figures.add(await shown(page));
      expect(await places(page)).toEqual(first);
    }
    expect(figures.size).toBe(13);
  });
});
