import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { together } from '@/utils/together';
import { apiFetch, type ApiRequest, isRefused } from '../apiClient';
import { getDeviceId } from '../deviceId';
import { ownFetch } from './ownFetch';
import { whoseRecords } from './whoseRecords';

/** Whether a guest has deleted what the backend still holds for this phone. */
const isPending = createStoredRecord<boolean>({
  key: '@kestrun_guest_deletion_v1',
  parse: (stored) => stored === true,
  empty: () => false,
});

/** Who has reset their place in each surah while the backend still knows it: a member's id, or null for a guest. */
const resetBy = createStoredRecord<{ account: string | null } | null>({
  key: '@kestrun_positions_reset_v1',
  parse: (stored) => (isRecord(stored) ? { account: typeof stored.account === 'string' ? stored.account : null } : undefined),
  empty: () => null,
});
const readAccount = async () => (await whoseRecords.read())?.account ?? null;

const RESET = '/user/progress/reset';
/** A request for the records of this phone, not an account's: it has no token, even if somebody has signed in since. */
const ofThisPhone = async () => ({ method: 'POST', headers: { 'X-Device-Id': await getDeviceId() } });

/** No phone reads these positions: a backend that won't delete them, however often it is asked, mustn't hold up all else. */
const unlessRefused = (error: unknown) => {
  if (!isRefused(error)) throw error;
};

async function hasMarks({ headers }: ApiRequest): Promise<boolean> {
  const [marks, collections] = await Promise.all([
    apiFetch<{ bookmarks?: unknown }>('/user/bookmarks', { headers }),
    apiFetch('/user/bookmarks/collections', { headers }),
  ]);
  return [marks.data?.bookmarks, collections.data].some((list) => !Array.isArray(list) || list.length > 0);
}

async function deleteMarks(request: ApiRequest): Promise<void> {
  try {
    await apiFetch('/user/bookmarks/sync', { ...request, body: JSON.stringify({ bookmarks: [], collections: [] }) });
  } catch (error) {
    // For a day the backend takes nothing from guests where others behind the same network have sent too much.
    if (!isRefused(error) || (await hasMarks(request))) throw error;
  }
}

/** Deletes the bookmarks and progress that the backend keeps by this phone's identifier. Rejects unless none are left. */
export async function deletePhoneRecords(): Promise<void> {
  const request = await ofThisPhone();
  await Promise.all([apiFetch(RESET, request).catch(unlessRefused), deleteMarks(request)]);
}

async function finishReset(): Promise<void> {
  const reset = await resetBy.read();
  // The reset of a member who has signed out waits until they are back.
  if (!reset || (reset.account && reset.account !== (await readAccount()))) return;
  await (reset.account ? ownFetch(RESET, { method: 'POST' }) : apiFetch(RESET, await ofThisPhone())).catch(unlessRefused);
  await resetBy.update(() => null);
}

/** Finishes deletions that the backend hasn't heard of. To be awaited before anything of this user is read there. */
export const finishDeletions = together<void, void>(async () => {
  if (await isPending.read()) {
    await deletePhoneRecords();
    await isPending.update(() => false);
  }
  // If the reset fails, all else may go on: no phone reads these positions.
  await finishReset().catch(() => undefined);
});

/** Deletes a guest's bookmarks and progress at the backend, now or as soon as it can be reached. */
export async function deleteGuestRecords(): Promise<void> {
  await isPending.update(() => true);
  finishDeletions().catch(() => undefined);
}

/** Deletes at the backend where the reader was in each surah, now or as soon as it can be reached. */
export async function deletePositions(): Promise<void> {
  const account = await readAccount();
  await resetBy.update(() => ({ account }));
  finishDeletions().catch(() => undefined);
}
