import { createStoredRecord } from '@/storage/storedRecord';
import { together } from '@/utils/together';
import { apiFetch } from '../apiClient';
import { getDeviceId } from '../deviceId';

/** Whether a guest has deleted what the backend still holds for this phone. */
const isPending = createStoredRecord<boolean>({
  key: '@kestrun_guest_deletion_v1',
  parse: (stored) => stored === true,
  empty: () => false,
});

/** Deletes the bookmarks and progress that the backend keeps by this phone's identifier. Rejects unless that was done. */
export async function deletePhoneRecords(): Promise<void> {
  // Without a token, whoever may have signed in since: an account's records are not meant.
  const headers = { 'X-Device-Id': await getDeviceId() };
  const nothing = JSON.stringify({ bookmarks: [], collections: [] });
  await Promise.all([
    apiFetch('/user/progress/reset', { method: 'POST', headers }),
    apiFetch('/user/bookmarks/sync', { method: 'POST', headers, body: nothing }),
  ]);
}

/** Finishes a deletion that the backend hasn't heard of. To be awaited before anything of this phone is read there. */
export const finishGuestDeletion = together<void, void>(async () => {
  if (!(await isPending.read())) return;
  await deletePhoneRecords();
  await isPending.update(() => false);
});

/** Deletes a guest's bookmarks and progress at the backend, now or as soon as it can be reached. */
export async function deleteGuestRecords(): Promise<void> {
  await isPending.update(() => true);
  finishGuestDeletion().catch(() => undefined);
}
