import type { Bookmark, BookmarkCollection } from '@/stores/bookmarkRecords';
import { isRecord } from '@/utils/json';
import { API_URL, fetchWithTimeout } from './apiClient';
import { getDeviceId } from './deviceId';

const TIMEOUT_MS = 10_000;

async function get(path: string): Promise<unknown> {
  const headers = { 'X-Device-Id': await getDeviceId() };
  const reply = await fetchWithTimeout(API_URL + path, { headers }, TIMEOUT_MS);
  if (!reply.ok) throw new Error(`Status ${reply.status}`);
  const body: unknown = await reply.json();
  return isRecord(body) ? body.data : undefined;
}

/** What the backend holds for this device, as it was sent. */
export async function fetchBookmarks(): Promise<{ bookmarks: unknown; collections: unknown }> {
  const [data, collections] = await Promise.all([get('/user/bookmarks'), get('/user/bookmarks/collections')]);
  return { bookmarks: isRecord(data) ? data.bookmarks : undefined, collections };
}

interface Lists {
  bookmarks: readonly Bookmark[];
  collections: readonly BookmarkCollection[];
}

/** Replaces what the backend holds; tells whether it took it. */
export async function sendBookmarks({ bookmarks, collections }: Lists): Promise<boolean> {
  const headers = { 'Content-Type': 'application/json', 'X-Device-Id': await getDeviceId() };
  const body = JSON.stringify({ bookmarks, collections });
  return (await fetchWithTimeout(`${API_URL}/user/bookmarks/sync`, { method: 'POST', headers, body }, TIMEOUT_MS)).ok;
}
