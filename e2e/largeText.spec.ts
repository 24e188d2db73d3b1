import { expect, ISTANBUL, knownUser, serveKit, test } from './support';

interface Kit {
  screens: string[];
  showScreen: (name: string, params?: object) => void;
}

const PARAMS: Record<string, object> = {
  SurahDetail: { surah: { n: 1 } },
  JuzDetail: { juzNumber: 2 },
  PageDetail: { pageNumber: 3 },
  CategorySurahs: { categoryType: 'medine', title: 'Medine' },
};

/** Words that are broken inside, and texts that are cut off or stand out of their button, card or screen. */
function findFaults(): string[] {
  const faults = new Set<string>();
  const texts = document.createTreeWalker(document.getElementById('root')!, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
    const element = node.parentElement!;
    const box = element.getBoundingClientRect();
    // What waits on the next page of a row is laid out when it comes.
    const isOnPage = box.width > 0 && box.left < innerWidth && box.right > 0;
    if (!node.data.trim() || !isOnPage || !element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
    const text = element.textContent.trim();

    // An address may go on in the next line anywhere.
    const plain = node.data.replace(/\S*[@.]\w\S*/g, (address) => ' '.repeat(address.length));
    for (const word of plain.matchAll(/[\p{L}\p{M}\p{N}]{2,}/gu)) {
      range.setStart(node, word.index);
      range.setEnd(node, word.index + word[0].length);
      const lines = [...range.getClientRects()].filter(({ width }) => width > 0.5);
      if (lines.length > 1 && lines.at(-1)!.top - lines[0]!.top > lines[0]!.height / 2) faults.add(`broken: ${word[0]}`);
    }

    // A long text may be cut on purpose, to show only its beginning.
    const isCut = element.scrollWidth > element.clientWidth + 1 || element.scrollHeight > element.clientHeight + 3;
    if (isCut && text.length < 60 && getComputedStyle(element).overflow !== 'visible') faults.add(`cut: ${text}`);

    for (let frame = element.parentElement; frame; frame = frame.parentElement) {
      const { overflowX, overflowY } = getComputedStyle(frame);
      if (overflowX === 'auto' || overflowY === 'auto') break;
      const { top, bottom, left, right, height } = frame.getBoundingClientRect();
      const isButton = height > 0 && /^(button|tab|radio|link)$/.test(frame.role ?? '');
      if (!isButton && overflowX !== 'hidden') continue;
      // Figures may stand outside their frame: they roll in and out.
      if (!/\p{L}/u.test(text)) break;
      if (box.top < top - 2 || box.bottom > bottom + 2 || box.left < left - 2 || box.right > right + 2) faults.add(`outside: ${text}`);
      break;
    }
  }
  return [...faults];
}

test.use({
  viewport: { width: 360, height: 740 },
  storageState: knownUser(ISTANBUL, { '@mosque_finder_onboarding_shown': 'true' }),
  permissions: ['geolocation'],
  geolocation: ISTANBUL,
});

for (const lang of ['tr', 'de', 'ar']) {
  test(`with the largest letters each screen keeps its words whole: ${lang}`, async ({ page }) => {
    await serveKit(page);
    await page.goto(`/?screen=About&lang=${lang}&text=1.6`);
    const screens = await page.waitForFunction(() => (window as unknown as Kit).screens).then((names) => names.jsonValue());
    const found: Record<string, string[]> = {};
    for (const name of screens) {
      await page.evaluate(([screen, params]) => (window as unknown as Kit).showScreen(screen, params), [name, PARAMS[name]] as const);
      await expect(page).toHaveTitle(name);
      let last = '';
      // Until the screen has been loaded and stands.
      await expect
        .poll(
          async () => {
            const before = last;
            last = await page.evaluate(() => document.body.innerText.replace(/\d/g, ''));
            return last !== '' && last === before;
          },
          { intervals: [150] },
        )
        .toBe(true);
      const faults = await page.evaluate(findFaults);
      if (faults.length > 0) found[name] = faults;
    }
    expect(found).toEqual({});
  });
}
