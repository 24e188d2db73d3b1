import { PixelRatio } from 'react-native';
import { createFileCache } from '@/platform/fileCache';
import { retry } from '@/utils/retry';
import { together } from '@/utils/together';
import { PAGE_COUNT } from '@/utils/verseIndex';
import { API_BASE_URL } from './apiClient';

// The pages of the printed mushaf as pictures. Each is fetched once for each resolution and then stays on the device.

type Resolution = '1X' | '2X' | '3X';

const MUSHAF_URL = (process.env.EXPO_PUBLIC_MUSHAF_URL || API_BASE_URL).replace(/\/+$/, '');
const FOLDER = 'diyanet-mushaf';

const resolutions = {
  '1X': createFileCache(`${FOLDER}/1X`),
  '2X': createFileCache(`${FOLDER}/2X`),
  '3X': createFileCache(`${FOLDER}/3X`),
};

function currentResolution(): Resolution {
  const ratio = PixelRatio.get();
  if (ratio >= 3) return '3X';
  return ratio >= 2 ? '2X' : '1X';
}

const pages = () => resolutions[currentResolution()];
const fileOf = (page: number) => `${page}-lines.png`;
/** A page kept by an earlier version of the app may come from another print, or have broken off: better than none. */
const earlierFileOf = (page: number) => `${page}.png`;

/** The service counts its files from 000. */
export const getDiyanetPageUrl = (page: number, resolution = currentResolution()) =>
  `${MUSHAF_URL}/mushaf_v2/data/pages/${resolution}/${String(page - 1).padStart(3, '0')}.png`;

const load = together(async (page: number) => {
  const folder = pages();
  const kept = await folder.open(fileOf(page));
  if (kept) return kept;
  try {
    const picture = await retry(async () => {
      const came = await folder.download(fileOf(page), getDiyanetPageUrl(page));
      if (!came) throw new Error(`Page ${page} came without a picture`);
      return came;
    });
    folder.remove(earlierFileOf(page)).catch(() => undefined);
    return picture;
  } catch (error) {
    const earlier = await folder.open(earlierFileOf(page));
    if (earlier) return earlier;
    throw error;
  }
});

/** The address at which an image view finds the page; fails when it can't be had after three tries. */
export async function loadDiyanetPage(page: number): Promise<string> {
  if (!(page >= 1 && page <= PAGE_COUNT)) throw new Error(`Invalid page number: ${page}`);
  return pages().find(fileOf(page)) ?? load(page);
}

/** Fetches the two pages on either side, so that the next swipes find them here; never fails. */
export async function preloadAdjacentPages(page: number): Promise<void> {
  const around = [page - 2, page - 1, page + 1, page + 2].filter((near) => near >= 1 && near <= PAGE_COUNT);
  await Promise.allSettled(around.map(loadDiyanetPage));
}

export const isPageCached = (page: number) => pages().find(fileOf(page)) !== null;

/** In bytes, of the pages in the resolution of this screen. */
export const getCacheSize = () => pages().size();

/** Removes the pages of all resolutions. */
export const clearCache = () => createFileCache(FOLDER).clear();
