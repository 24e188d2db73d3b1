import { storage } from '@/platform/storage';
import { isRecord, parseJson } from '@/utils/json';
import { createTaskQueue } from '@/utils/taskQueue';
import { wait } from '@/utils/wait';
import { withTimeout } from '@/utils/withTimeout';
import { API_BASE_URL } from './apiClient';
import { BUNDLED_PHOTO_IDS, copyBundledPhotosToCache, fileOf, sharePhotoFiles } from './builtinSharePhotos';

interface SharePhotosState {
  /** Of the manifest that the newest photos came from. */
  manifestVersion: number;
  /** In the order in which they arrived. */
  cachedPhotoIds: string[];
  /** The last ones handed out, the newest first. */
  recentlyUsedIds: string[];
  lastManifestCheck: number;
}

interface Photo {
  id: string;
  category: string;
  filename: string;
}

interface SharePhotoManifest {
  version: number;
  photos: Photo[];
}

const KEY = '@share_photos_state';
const PHOTOS_URL = `${API_BASE_URL}/static/share-photos`;
/** With fewer photos on the device, the built-in ones are added. */
const ENOUGH = 20;
/** Once so many different photos were used, others take their place. */
const ROTATE_AFTER = 10;
const MANIFEST_LIMIT_MS = 10_000;
const DOWNLOAD_LIMIT_MS = 30_000;
const RETRY_MS = 1000;

/** What is stored under `KEY`, and changes here first; absent until it has been read. */
let state: SharePhotosState | undefined;
let running: Promise<void> | undefined;
const inTurn = createTaskQueue();

/** Writes the state as it is when its turn comes. */
function save(): void {
  inTurn(async () => {
    if (state) await storage.setItem(KEY, JSON.stringify(state));
  }).catch(() => undefined);
}

/** Prepares the photos for shared pictures; once a start is enough. Whoever asks meanwhile waits for the same run. */
export function initSharePhotos(): Promise<void> {
  if (running) return running;
  const run = prepare().finally(() => {
    if (running === run) running = undefined;
  });
  running = run;
  return run;
}

async function prepare(): Promise<void> {
  const current = state ?? (await readState());
  const missing = await openAll(current.cachedPhotoIds);
  current.cachedPhotoIds = current.cachedPhotoIds.filter((id) => !missing.includes(id));
  // Only now may photos be handed out: before, a browser knows none of the files and would count them as lost.
  state = current;

  const isEmpty = current.cachedPhotoIds.length === 0;
  if (isEmpty) {
    current.recentlyUsedIds = [];
    current.lastManifestCheck = Date.now();
  } else if (current.recentlyUsedIds.length >= ROTATE_AFTER) {
    await rotate(current);
  }
  // Also if `rotate` got no new photos: whoever is offline still has the built-in ones.
  if (current.cachedPhotoIds.length < ENOUGH && BUNDLED_PHOTO_IDS.some((id) => !current.cachedPhotoIds.includes(id))) {
    add(current, await copyBundledPhotosToCache());
    save();
  }
}

function add(current: SharePhotosState, ids: string[]): void {
  current.cachedPhotoIds = [...new Set([...current.cachedPhotoIds, ...ids])];
}

/** Resolves to the ids whose files are gone. */
async function openAll(ids: readonly string[]): Promise<string[]> {
  const addresses = await Promise.all(ids.map((id) => sharePhotoFiles.open(fileOf(id)).catch(() => null)));
  return ids.filter((_, index) => addresses[index] === null);
}

/** Replaces the used photos by fresh ones. */
async function rotate(current: SharePhotosState): Promise<void> {
  const used = current.recentlyUsedIds;
  current.cachedPhotoIds = current.cachedPhotoIds.filter((id) => !used.includes(id));
  current.recentlyUsedIds = [];
  await Promise.allSettled(used.map((id) => sharePhotoFiles.remove(fileOf(id))));
  save();

  const manifest = await fetchManifest().catch(() => undefined);
  if (!manifest) return;
  current.lastManifestCheck = Date.now();
  const chosen = choosePhotos(manifest.photos, current.cachedPhotoIds);
  const arrived = await Promise.all(chosen.map((photo) => download(photo).catch(() => false)));
  add(
    current,
    chosen.filter((_, index) => arrived[index]).map(({ id }) => id),
  );
  current.manifestVersion = manifest.version;
  save();
}

async function fetchManifest(): Promise<SharePhotoManifest | undefined> {
  const request = async () => {
    const reply = await fetch(`${PHOTOS_URL}/manifest.json`);
    return reply.ok ? parseManifest(await reply.json()) : undefined;
  };
  // eslint-disable-next-line texts/from-tables -- what an error says
  return withTimeout(request(), MANIFEST_LIMIT_MS, 'No list of photos');
}

function parseManifest(json: unknown): SharePhotoManifest | undefined {
  if (!isRecord(json) || !Array.isArray(json.photos)) return undefined;
  return { version: typeof json.version === 'number' ? json.version : 0, photos: json.photos.filter(isPhoto) };
}

/** The id becomes a file on this device and the name a part of an address: neither may lead anywhere else. */
function isPhoto(entry: unknown): entry is Photo {
  if (!isRecord(entry)) return false;
  const { id, category, filename } = entry;
  return (
    typeof id === 'string' && /^[A-Za-z0-9_-]+$/.test(id) &&
    typeof category === 'string' &&
    typeof filename === 'string' && filename !== '' && !/[/\\]|\.\./.test(filename)
  );
}

async function download({ id, filename }: Photo): Promise<boolean> {
  const attempt = () =>
    withTimeout(sharePhotoFiles.download(fileOf(id), `${PHOTOS_URL}/${encodeURIComponent(filename)}`), DOWNLOAD_LIMIT_MS, 'No photo');
  try {
    return (await attempt()) !== null;
  } catch {
    await wait(RETRY_MS);
    return (await attempt()) !== null;
  }
}

/** Ten photos that aren't here yet: five mosques, and five others from as many categories as there are. */
function choosePhotos(photos: readonly Photo[], present: readonly string[], count = ROTATE_AFTER): Photo[] {
  const fresh = photos.filter(({ id }) => !present.includes(id));
  const mosqueCount = Math.floor(count / 2);
  const otherCount = count - mosqueCount;
  const mosques = shuffled(fresh.filter(({ category }) => category === 'mosque')).slice(0, mosqueCount);

  const rest = fresh.filter(({ category }) => category !== 'mosque');
  const categories = shuffled([...new Set(rest.map(({ category }) => category))]);
  const fromEach = Math.ceil(otherCount / categories.length);
  const others = categories.flatMap((name) => shuffled(rest.filter(({ category }) => category === name)).slice(0, fromEach));
  return [...mosques, ...others.slice(0, otherCount)];
}

function shuffled<T>(list: readonly T[]): T[] {
  const result = [...list];
  for (let last = result.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [result[last], result[other]] = [result[other]!, result[last]!];
  }
  return result;
}

/** The address of a photo for the next shared picture, one not seen lately if there is any; null while there is none. */
export function getRandomPhotoUri(): string | null {
  if (!state) return null;
  const { recentlyUsedIds } = state;
  while (state.cachedPhotoIds.length > 0) {
    const unseen = state.cachedPhotoIds.filter((id) => !recentlyUsedIds.includes(id));
    const [id] = shuffled(unseen.length > 0 ? unseen : state.cachedPhotoIds);
    const address = sharePhotoFiles.find(fileOf(id!));
    if (address) {
      state.recentlyUsedIds = [id!, ...recentlyUsedIds.filter((used) => used !== id)].slice(0, ROTATE_AFTER);
      save();
      return address;
    }
    state.cachedPhotoIds = state.cachedPhotoIds.filter((cached) => cached !== id);
    if (state.cachedPhotoIds.length === 0) save();
  }
  return null;
}

/** In bytes. */
export const getSharePhotoCacheSize = (): Promise<number> => sharePhotoFiles.size();

export async function clearSharePhotoCache(): Promise<void> {
  running = undefined;
  state = emptyState();
  await sharePhotoFiles.clear();
  await inTurn(() => storage.removeItem(KEY));
}

const emptyState = (): SharePhotosState => ({ manifestVersion: 0, cachedPhotoIds: [], recentlyUsedIds: [], lastManifestCheck: 0 });

async function readState(): Promise<SharePhotosState> {
  const stored = parseJson((await storage.getItem(KEY).catch(() => null)) ?? '');
  if (!isRecord(stored)) return emptyState();
  const number = (value: unknown) => (typeof value === 'number' ? value : 0);
  const ids = (value: unknown) => (Array.isArray(value) ? value.filter((id): id is string => typeof id === 'string') : []);
  return {
    manifestVersion: number(stored.manifestVersion),
    cachedPhotoIds: ids(stored.cachedPhotoIds),
    recentlyUsedIds: ids(stored.recentlyUsedIds),
    lastManifestCheck: number(stored.lastManifestCheck),
  };
}
