import { LONGEST_MESSAGE, shareText, shareTextFile } from '@/platform/sharing';
import { readOwnRecords } from '@/services/account/accountBackup/kinds';
import { finishDeletions } from '@/services/account/deletions';
import { ownFetch } from '@/services/account/ownFetch';
import { getShownDeviceId } from '@/services/deviceId';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { isoDate } from '@/utils/isoDate';

const TIMEOUT_MS = 30_000;

/**
 * Hands the user everything that the backend holds of them and all that is on a guest's phone, as a message or, where
 * that can't be, as a file. The backend may lack bookmarks, as with mobile data or after a member has signed out.
 */
export async function exportData(): Promise<void> {
  await finishDeletions();
  const [data, phone, deviceId] = await Promise.all([ownFetch<object>('/user/export', {}, TIMEOUT_MS), readOwnRecords(), getShownDeviceId()]);
  const { bookmarks, collections } = useBookmarkStore.getState();
  const text = JSON.stringify({ ...data, deviceId, phone: { ...phone, bookmarks, collections } }, null, 2);
  const name = `kestrun_export_${isoDate(Date.now())}.json`;
  if (text.length > LONGEST_MESSAGE) await shareTextFile(text, { name, mimeType: 'application/json' });
  else await shareText({ message: text, title: name });
}
