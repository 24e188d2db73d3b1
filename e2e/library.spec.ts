import type { Page } from '@playwright/test';
import { expect, knownUser, serveKit, test, watchErrors, WHOLLY } from './support';

const at = (surahId: number, verseNumber: number, pageNumber: number) => ({ surahId, verseNumber, pageNumber, timestamp: 1 });
const read = (verse: number) => ({ highestAyet: verse, confirmedAyet: verse, totalAyets: 0, lastReadAt: 1, startAyet: 1 });

const MONTHS_OF_READING = {
  cursor: {
    ...at(2, 255, 42),
    globalVerse: 262,
    juzNumber: 3,
    entryContext: 'surah',
    mode: 'manual',
    scrollSurahId: 2,
    scrollVerseNo: 255,
    scrollTimestamp: 1,
  },
  highWater: { surah: { 1: read(7), 2: read(255) }, juz: { 1: read(7) }, page: { 1: read(7), 2: read(5) } },
  surahPositions: { 2: { lastVerse: 255, lastPage: 42, juzNumber: 3, mode: 'manual', audioPositionMs: 0, timestamp: 1 } },
  lastPositions: { surah: at(2, 255, 42), juz: { ...at(1, 7, 1), juzNumber: 1 }, page: { pageNumber: 2, timestamp: 1 } },
  bestStreak: 9,
  _migrationVersion: 1,
};
/** Without its surah's name, as an earlier version of the app has kept some. */
const BOOKMARK = { id: 'a', surahNumber: 36, verseNumber: 12, surahName: '', arabicText: '', note: 'For Friday', createdAt: 1, collectionId: 'default_favorites' };
const store = (state: object) => JSON.stringify({ state, version: 0 });

const ENGLISH = { '@kestrun_selected_language': 'en' };
const reader = {
  ...ENGLISH,
  'progress-store': store(MONTHS_OF_READING),
  'bookmark-store': store({ bookmarks: [BOOKMARK], _migrationVersion: 1 }),
};

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();
const verse = (page: Page, number: number) => page.getByRole('button', { name: new RegExp(`^Verse ${number}, `) });
const goBack = (page: Page) => page.getByRole('button', { name: /^(Go back|Back)$/ }).press('Enter');
/** A glance doesn't count as reading. */
const readOn = (page: Page) => page.waitForTimeout(600);

test.describe('who is new', () => {
  test.use({ storageState: knownUser(undefined, ENGLISH) });

  test('begins with Al-Fatiha and finds it in the lists again', async ({ page }) => {
    const errors = watchErrors(page);
    await page.goto('/verse');
    await press(page, 'Start with Al-Fatiha');
    await expect(verse(page, 1)).toBeInViewport();
    await readOn(page);
    await goBack(page);
    await expect(page.getByRole('heading', { name: 'Continue Reading' })).toBeVisible();
    await expect(page.getByRole('button', { name: /^Al-Fatihah, .*\d+%$/ })).toBeVisible();
    await expect(page.getByRole('button', { name: /^Day Streak, 1 / })).toBeVisible();
    expect(errors).toEqual([]);
  });

  test('moves the library by its segments, too, which stay in sight and choose', async ({ page }) => {
    await page.goto('/verse');
    const juzs = page.getByRole('tab', { name: 'Juz', exact: true });
    await juzs.hover();
    await page.mouse.wheel(0, 2500);
    await expect(page.getByRole('button', { name: /^Al-Fatihah, / })).not.toBeInViewport();
    await expect(juzs).toBeInViewport(WHOLLY);
    await page.mouse.wheel(0, 300);
    await juzs.click();
    await expect(page.getByRole('button', { name: /^Juz 1\b/ })).toBeInViewport();
  });

  test('hears of a failing backend, keeps the own marks at hand and tries again', async ({ page, backend }) => {
    await backend.obey([{ path: '/api/v1/content/juzs', status: 503 }]);
    await page.goto('/verse');
    await expect(page.getByRole('alert')).toContainText('Could not load data');
    await press(page, /^Bookmarks, 0/);
    await expect(page.getByText('No bookmarks yet')).toBeVisible();
    await goBack(page);
    await backend.obey([]);
    await press(page, 'Try Again');
    await expect(page.getByRole('button', { name: /^Al-Baqarah, / })).toBeVisible();
  });
});

const SEARCHES = {
  tr: {
    verse: 'Ayet',
    third: 'Al-i İmran',
    cases: [['Yasin suresi', 'Yasin', 1], ['Ayetel Kürsi', 'Bakara', 255], ['bakara 255', 'Bakara', 255], ['36', 'Yasin', 1]],
  },
  en: {
    verse: 'Verse',
    third: "Ali 'Imran",
    cases: [['Surah Yasin', 'Ya-Sin', 1], ['Ayat al-Kursi', 'Al-Baqarah', 255], ['2:255', 'Al-Baqarah', 255]],
  },
  ar: {
    verse: 'الآية',
    third: 'آل عمران',
    cases: [['سورة يس', 'يس', 1], ['آية الكرسي', 'البقرة', 255], ['٢:٢٥٥', 'البقرة', 255]],
  },
} as const;

for (const [language, { verse: word, third, cases }] of Object.entries(SEARCHES)) {
  test.describe(`who searches in "${language}"`, () => {
    test.use({ storageState: knownUser(undefined, { '@kestrun_selected_language': language }) });

    test('finds a surah or verse by what people call it, and opens it where it stands', async ({ page, backend }) => {
      await page.goto('/verse');
      for (const [index, [text, surah, number]] of cases.entries()) {
        await page.getByRole('search').click();
        const field = page.getByRole('textbox');
        await field.fill(text);
        const results = page.getByRole('button', { name: new RegExp(`^${surah} .*\\d$`) });
        // The keyboard's key is the shorter way.
        if (index % 2) await field.press('Enter');
        else await results.first().click();
        await expect(page.getByRole('heading', { name: surah })).toBeVisible();
        await expect(page.getByRole('button', { name: new RegExp(`^${word} ${number}[,،] ${surah}$`) })).toBeInViewport();
        await page.goto('/verse');
      }
      // What the app knows by itself it finds without the backend, too.
      const missing = ['search', 'verses/2/255', 'surahs/3'].map((path) => ({ path: `/api/v1/content/${path}`, status: 503 }));
      await backend.obey(missing);
      await page.getByRole('search').click();
      await page.getByRole('textbox').fill(cases[1][0]);
      await expect(page.getByRole('button', { name: `${cases[1][1]} 2:255` })).toBeVisible();
      await page.getByRole('textbox').fill('3');
      await page.getByRole('textbox').press('Enter');
      await expect(page.getByRole('heading', { name: third })).toBeVisible();
      await expect(page.getByText('50/604')).toBeVisible();
    });
  });
}

test.describe('who reads verse by verse', () => {
  test.use({ storageState: knownUser(undefined, { ...reader, 'quran-store': store({ readingMode: 'verse' }) }) });

  test('reads on into a surah left further on before, and is found on its first page', async ({ page }) => {
    await page.goto('/verse');
    await press(page, /^Al-Fatihah, /);
    for (let verse = 1; verse <= 7; verse++) await press(page, 'Next');
    const next = page.getByRole('button', { name: 'Al-Baqarah Continue', exact: true });
    // What the test presses on the way there would be scrolled into sight, and stop the pages at another one.
    await expect(page.locator('[data-pager]', { has: next })).toHaveJSProperty('scrollLeft', 7 * 390);
    await next.click();
    await expect(page.getByText('Al-Baqarah · Verse 1', { exact: true })).toBeVisible();
    await press(page, 'Next');
    await goBack(page);
    await expect(page.getByText('Al-Baqarah · at verse 2', { exact: true })).toBeVisible();
  });
});

test.describe('who has read for months', () => {
  test.use({ storageState: knownUser(undefined, reader) });

  test('goes on at their verse, and each list knows its own place', async ({ page }) => {
    await page.goto('/verse');
    await expect(page.getByText('Al-Baqarah · at verse 255')).toBeVisible();
    await page.getByRole('tab', { name: 'Page', exact: true }).click();
    await expect(page.getByText('Page 2', { exact: true })).toBeVisible();
    await expect(page.getByRole('button', { name: '1', exact: true })).toBeVisible();
    await press(page, 'Continue');
    await expect(verse(page, 255)).toBeInViewport();
  });

  test('reads a page and finds it again wherever the lists tell of it', async ({ page }) => {
    await page.goto('/verse');
    await page.getByRole('tab', { name: 'Page', exact: true }).click();
    await press(page, '5');
    await expect(page.getByRole('img', { name: 'Page 5' })).toBeVisible();
    await readOn(page);
    await goBack(page);
    await expect(page.getByRole('button', { name: '5', exact: true })).toHaveAttribute('aria-current', 'page');
    await expect(page.getByRole('button', { name: 'Jump: Page 5' })).toBeVisible();
    await expect(page.getByText('You were on page 5')).toBeVisible();
    await press(page, 'Continue');
    await expect(page.getByText('5/604')).toBeInViewport();
  });

  test('finds a surah by its name and a verse by a word; a slow answer replaces no newer one', async ({ page, backend }) => {
    await page.goto('/verse');
    await page.getByRole('search').click();
    const field = page.getByRole('textbox');
    await expect(field).toBeFocused();
    await backend.obey([{ path: '/api/v1/content/search', delay: 2500, times: 1 }]);
    const slow = page.waitForResponse(/q=moon/);
    const asked = page.waitForRequest(/q=moon/);
    await field.fill('moon');
    await asked;
    await field.fill('yasin');
    const result = page.getByRole('button', { name: 'Ya-Sin Surah 36' });
    await expect(result).toBeVisible();
    await slow;
    await page.waitForTimeout(100);
    await expect(result).toBeVisible();

    await field.fill('honey');
    await press(page, /^An-Nahl 16:\d+$|^Muhammad 47:15$/);
    await expect(verse(page, 15)).toBeInViewport();
    await goBack(page);
    await page.getByRole('button', { name: 'Clear', exact: true }).click();
    await expect(page.getByRole('button', { name: /^RECENT SEARCHES: / })).toHaveText(['honey', 'yasin']);
    await press(page, 'Patience');
    await expect(page.getByRole('button', { name: /^Al-Baqarah 2:153/ })).toBeVisible();
    await backend.obey([{ path: '/api/v1/content/search', status: 503 }]);
    await field.fill('elephant');
    await expect(page.getByText('An error occurred during search')).toBeVisible();
    // The results of the search before would pass for this one's.
    await expect(page.getByRole('button', { name: /^Al-Baqarah 2:153/ })).toBeHidden();
    await backend.obey([]);
    await press(page, 'Try Again');
    await expect(page.getByRole('button', { name: /^Al-Fil 105:1/ })).toBeVisible();

    await field.fill('qwertz');
    await expect(page.getByText('No results found')).toBeVisible();
    await press(page, 'Mercy');
    const verseOfMercy = page.getByRole('button', { name: /^Al-An'am 6:12/ });
    await verseOfMercy.hover();
    await page.mouse.wheel(0, 2500);
    await expect(verseOfMercy).not.toBeInViewport();
    await field.fill('moses');
    await expect(page.getByRole('button', { name: 'Al-Baqarah 2:51' })).toBeInViewport(WHOLLY);
  });

  test('lists the surahs of a category, after a failure by another try', async ({ page, backend }) => {
    await backend.obey([{ path: '/api/v1/content/surahs/revelation/mekke', status: 503 }]);
    await page.goto('/verse');
    await page.getByRole('search').click();
    await press(page, 'Meccan Surahs');
    await expect(page.getByText('Could not load data')).toBeVisible();
    await backend.obey([]);
    await press(page, 'Try Again');
    await press(page, '36. Ya-Sin');
    await expect(verse(page, 1)).toBeInViewport();
  });

  test('opens a bookmark, and what they delete is gone', async ({ page }) => {
    await page.goto('/verse');
    await press(page, /^Bookmarks, 1/);
    await expect(page.getByRole('button', { name: 'Favorites, 1' })).toBeVisible();
    await expect(page.getByText('No bookmarks yet')).toHaveCount(0);
    await press(page, 'Favorites, 1');
    // On the bookmark's title: beside that stands a button of its own.
    await page.getByRole('button', { name: 'Ya-Sin 36:12', exact: true }).click({ position: { x: 100, y: 34 } });
    await expect(verse(page, 12)).toBeInViewport();
    // Escape stands for the phone's back action, which must not close the collection behind the reader.
    await page.keyboard.press('Escape');
    await goBack(page);
    // The bookmark has a note, so the app asks first.
    await press(page, 'Delete: Ya-Sin 36:12');
    await press(page, 'Delete');
    await expect(page.getByText('No bookmarks in this collection yet')).toBeVisible();
  });

  const kept = (page: Page) =>
    page.evaluate(() => {
      document.dispatchEvent(new Event('visibilitychange'));
      const { highWater, lastPositions, bestStreak } = JSON.parse(localStorage.getItem('progress-store')!).state;
      const { bookmarks } = JSON.parse(localStorage.getItem('bookmark-store')!).state;
      const parts = ['surah', 'juz', 'page'].filter((part) => Object.keys(highWater[part]).length > 0 && lastPositions[part]);
      return [...parts, ...(bookmarks.length > 0 ? ['bookmarks'] : []), `best ${bestStreak}`].join(', ');
    });
  test('each reset deletes just what it names', async ({ page }) => {
    await page.goto('/verse');
    for (const [option, left] of [
      ['Reset All Juz Progress', 'surah, page, bookmarks, best 9'],
      ['Reset All Surah Progress', 'page, bookmarks, best 9'],
      ['Reset All Page Progress', 'bookmarks, best 9'],
      ['Reset Everything', 'best 9'],
    ] as const) {
      await press(page, 'Progress Options');
      await page.getByRole('button', { name: new RegExp(`^${option}, `) }).click();
      await press(page, 'Reset');
      await expect.poll(() => kept(page)).toBe(left);
    }
    await expect(page.getByText('Progress has been reset')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Start with Al-Fatiha' })).toBeVisible();
  });
});

test.describe('the ways into the reader that nothing opens yet', () => {
  test.beforeEach(async ({ page }) => {
    await serveKit(page);
    await page.goto('/?section=readers&lang=en');
  });

  test('a topic leads to its verses', async ({ page }) => {
    await press(page, 'topics');
    await press(page, /^Character, \d/);
    await press(page, /^Patience, /);
    await press(page, 'Al-Baqarah, Verse 153-157');
    await expect(verse(page, 153)).toBeInViewport();
  });

  test('the prostrations are all obligatory to a Hanafi, and are listed after a failure by another try', async ({ page, backend }) => {
    await backend.obey([{ path: '/api/v1/content/verses/secde', status: 503 }]);
    await press(page, 'prostrations');
    await expect(page.getByRole('alert')).toBeVisible();
    await backend.obey([]);
    await press(page, 'Try Again');
    await press(page, 'Obligatory, 14');
    await press(page, 'As-Sajdah 32:15');
    await expect(verse(page, 15)).toBeInViewport();
  });

  test('a word finds its verses, and one that nobody wrote none', async ({ page }) => {
    await press(page, 'verse search');
    await page.getByRole('textbox').fill('honey');
    await expect(page.getByLabel(/verse 15$/)).toBeVisible();
    await page.getByRole('textbox').fill('qwertz');
    await expect(page.getByText('No results found')).toBeVisible();
  });
});
