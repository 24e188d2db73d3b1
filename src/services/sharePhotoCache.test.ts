import * as fileCache from '@/platform/doubles/fileCache';
import * as device from '@/platform/storage';
import { BUNDLED_PHOTO_IDS } from './builtinSharePhotos';
import type * as SharePhotoCache from './sharePhotoCache';

const KEY = '@share_photos_state';
const PHOTOS_URL = 'http://10.0.2.2:8787/static/share-photos';
const { answerDownload, files } = fileCache;

const photo = (id: string, category = 'mosque', filename = `${id}.webp`) => ({ id, category, filename });
const series = (category: string, count: number) => Array.from({ length: count }, (_, index) => photo(`${category}-new-${index}`, category));

const request = jest.spyOn(globalThis, 'fetch');
const offer = (photos: unknown, version = 3) => request.mockImplementation(async () => Response.json({ version, photos }));

/** The app as it starts: what was in memory is gone, what is on the device isn't. */
function load(): typeof SharePhotoCache {
  let cache!: typeof SharePhotoCache;
  jest.isolateModules(() => {
    jest.doMock('@/platform/fileCache', () => fileCache);
    jest.doMock('@/platform/storage', () => device);
    cache = jest.requireActual('./sharePhotoCache');
  });
  return cache;
}

async function start(): Promise<typeof SharePhotoCache> {
  const cache = load();
  await cache.initSharePhotos();
  return cache;
}

const written = async () => {
  await new Promise((resolve) => setTimeout(resolve, 5));
  return JSON.parse((await device.storage.getItem(KEY))!);
};
const idOf = (address: string | null) => /([^/]+)\.webp$/.exec(address ?? '')?.[1];
const take = (cache: typeof SharePhotoCache, count: number) => Array.from({ length: count }, () => idOf(cache.getRandomPhotoUri()));

beforeEach(async () => {
  files.clear();
  answerDownload.mockClear().mockImplementation(async (address) => address);
  request.mockReset().mockRejectedValue(new Error('offline'));
  await device.storage.removeItem(KEY);
});

it('begins with the twenty built-in photos, without a request, and shows none twice before it must', async () => {
  const cache = await start();
  expect(await written()).toMatchObject({ cachedPhotoIds: BUNDLED_PHOTO_IDS, recentlyUsedIds: [], manifestVersion: 0 });
  expect(request).not.toHaveBeenCalled();

  const shown = take(cache, 10);
  expect(new Set(shown).size).toBe(10);
  expect((await written()).recentlyUsedIds).toEqual(shown.reverse());
});

it('replaces ten used photos by five mosques and five others at the next start', async () => {
  const used = take(await start(), 10);
  await written();
  offer([...series('mosque', 8), ...series('sea', 8), ...series('desert', 8)]);
  await start();

  const { cachedPhotoIds, recentlyUsedIds, manifestVersion } = await written();
  expect(request).toHaveBeenCalledTimes(1);
  expect([recentlyUsedIds, manifestVersion, cachedPhotoIds.length]).toEqual([[], 3, 20]);
  expect(cachedPhotoIds.filter((id: string) => used.includes(id))).toEqual([]);
  const fresh = cachedPhotoIds.slice(10) as string[];
  expect(fresh.map((id) => id.startsWith('mosque-new'))).toEqual([...Array(5).fill(true), ...Array(5).fill(false)]);
  expect(new Set(fresh.slice(5).map((id) => id.split('-')[0]))).toEqual(new Set(['sea', 'desert']));

  // Nothing is due now, so the next start leaves everything as it is.
  await start();
  expect(request).toHaveBeenCalledTimes(1);
});

it.each<[string, () => void]>([
  ['is away', () => undefined],
  ['refuses', () => request.mockImplementation(async () => new Response('no', { status: 503 }))],
  ['sends a page', () => request.mockImplementation(async () => new Response('<html>'))],
  ['sends no list', () => offer('none')],
  ['sends empty photos', () => (offer(series('mosque', 9)), answerDownload.mockResolvedValue(null))],
])('still has twenty photos when the backend %s', async (_, backend) => {
  take(await start(), 10);
  await written();
  backend();
  const cache = await start();
  expect(new Set((await written()).cachedPhotoIds)).toEqual(new Set(BUNDLED_PHOTO_IDS));
  expect(new Set(take(cache, 10)).size).toBe(10);
});

it('takes no photo whose id or name leads elsewhere, and tries a broken download once more', async () => {
  take(await start(), 10);
  await written();
  offer([
    photo('../../secret'), photo('a/b'), photo(''), photo('up', 'sea', '../up.webp'), photo('down', 'sea', 'a\\b.webp'), photo('bare', 'sea', ''), { id: 7 }, null,
    photo('good', 'mosque', 'a photo #1.jpg'),
  ]);
  answerDownload.mockRejectedValueOnce(new Error('broke off'));
  await start();
  const address = `${PHOTOS_URL}/a%20photo%20%231.jpg`;
  expect(answerDownload.mock.calls).toEqual([[address], [address]]);
  expect(files.get('share-photos/good.webp')).toBe(address);
  expect([...files.keys()].every((path) => /^share-photos\/[\w-]+\.webp$/.test(path))).toBe(true);
});

it('keeps what was handed out while fresh photos were on their way', async () => {
  take(await start(), 10);
  await written();
  offer(series('mosque', 1));
  let arrive!: () => void;
  answerDownload.mockImplementationOnce((address) => new Promise((resolve) => (arrive = () => resolve(address))));
  const cache = load();
  const ready = cache.initSharePhotos();
  await written();
  const [shown] = take(cache, 1);
  arrive();
  await ready;
  const { recentlyUsedIds, cachedPhotoIds } = await written();
  expect(recentlyUsedIds).toEqual([shown]);
  expect(cachedPhotoIds).toEqual(expect.arrayContaining(['mosque-new-0', shown]));
});

it('finds out that the system has emptied the folder', async () => {
  const cache = await start();
  files.clear();
  expect(cache.getRandomPhotoUri()).toBeNull();
  expect((await written()).cachedPhotoIds).toEqual([]);
  await start();
  expect((await written()).cachedPhotoIds).toEqual(BUNDLED_PHOTO_IDS);
});
