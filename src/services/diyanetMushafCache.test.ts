import { PixelRatio } from 'react-native';
import { answerDownload, files } from '@/platform/doubles/fileCache';
import { clearCache, getDiyanetPageUrl, loadDiyanetPage, preloadAdjacentPages } from './diyanetMushafCache';

const fetched = () => answerDownload.mock.calls.map(([address]) => address.slice(address.indexOf('/pages/') + 7));

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(PixelRatio, 'get').mockReturnValue(3);
  answerDownload.mockClear();
  files.clear();
});
afterEach(() => jest.useRealTimers());

it.each([
  [1, '1X'],
  [1.5, '1X'],
  [2.625, '2X'],
  [3, '3X'],
  [3.5, '3X'],
])('takes for a screen of ratio %p the pages in %s', (ratio, resolution) => {
  jest.mocked(PixelRatio.get).mockReturnValue(ratio);
  expect(getDiyanetPageUrl(10)).toMatch(new RegExp(`/mushaf_v2/data/pages/${resolution}/009\\.png$`));
});

it('fetches a page once, for all who ask, and again only for another resolution or after clearing', async () => {
  const uris = await Promise.all([loadDiyanetPage(604), loadDiyanetPage(604)]);
  expect(uris).toEqual(Array(2).fill('file:///diyanet-mushaf/3X/604-lines.png'));
  await loadDiyanetPage(604);
  expect(fetched()).toEqual(['3X/603.png']);

  jest.mocked(PixelRatio.get).mockReturnValue(2);
  await loadDiyanetPage(604);
  await clearCache();
  await loadDiyanetPage(604);
  expect(fetched()).toEqual(['3X/603.png', '2X/603.png', '2X/603.png']);
});

it('tries three times, then tells the last failure', async () => {
  answerDownload.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(null);
  const page = loadDiyanetPage(7);
  await jest.advanceTimersByTimeAsync(1499);
  expect(files.size).toBe(0);
  await jest.advanceTimersByTimeAsync(1);
  expect(await page).toBe('file:///diyanet-mushaf/3X/7-lines.png');

  for (const reason of ['first', 'second', 'third']) answerDownload.mockRejectedValueOnce(new Error(reason));
  const failing = expect(loadDiyanetPage(8)).rejects.toThrow('third');
  await jest.advanceTimersByTimeAsync(1500);
  await failing;
});

it('shows an earlier picture of a page until a new one can be had', async () => {
  const earlier = 'diyanet-mushaf/3X/9.png';
  files.set(earlier, 'kept');
  answerDownload.mockRejectedValueOnce(new Error('1')).mockRejectedValueOnce(new Error('2')).mockRejectedValueOnce(new Error('3'));
  const page = loadDiyanetPage(9);
  await jest.advanceTimersByTimeAsync(1500);
  expect(await page).toBe(`file:///${earlier}`);
  expect(await loadDiyanetPage(9)).toBe('file:///diyanet-mushaf/3X/9-lines.png');
  expect([...files.keys()]).toEqual(['diyanet-mushaf/3X/9-lines.png']);
});

it.each([
  [1, [2, 3]],
  [603, [601, 602, 604]],
])('fetches what lies around page %i, as far as there are pages', async (page, around) => {
  answerDownload.mockResolvedValueOnce(null);
  const done = preloadAdjacentPages(page);
  await jest.advanceTimersByTimeAsync(1500);
  await done;
  expect([...files.keys()].sort()).toEqual(around.map((near) => `diyanet-mushaf/3X/${near}-lines.png`));
});

it.each([0, 605, NaN])('knows no page %p', async (page) => {
  await expect(loadDiyanetPage(page)).rejects.toThrow(`Invalid page number: ${page}`);
  expect(answerDownload).not.toHaveBeenCalled();
});
