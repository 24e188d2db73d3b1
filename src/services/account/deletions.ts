import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';
import { together } from '@/utils/together';
import { apiFetch } from '../apiClient';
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

/** Deletes the bookmarks and progress that the backend keeps by this phone's identifier. Rejects unless that was done. */
export async function deletePhoneRecords(): Promise<void> {
  const request = await ofThisPhone();
  const nothing = JSON.stringify({ bookmarks: [], collections: [] });
  await Promise.all([apiFetch(RESET, request), apiFetch('/user/bookmarks/sync', { ...request, body: nothing })]);
}

async function finishReset(): Promise<void> {
  const reset = await resetBy.read();
  // The reset of a member who has signed out waits until they are back.
  if (!reset || (reset.account && reset.account !== (await readAccount()))) return;
  if (reset.account) await ownFetch(RESET, { method: 'POST' });
  else await apiFetch(RESET, await ofThisPhone());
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
