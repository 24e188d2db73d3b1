import { LONGEST_MESSAGE, shareText, shareTextFile } from '@/platform/sharing';
import { readOwnRecords } from '@/services/account/accountBackup/kinds';
import { finishGuestDeletion } from '@/services/account/guestDeletion';
import { ownFetch } from '@/services/account/ownFetch';
import { isoDate } from '@/utils/isoDate';

const TIMEOUT_MS = 30_000;

/**
 * Hands the user everything that the backend holds of them and what a guest's phone alone has, as a message or, where
 * that can't be, as a file.
 */
export async function exportData(): Promise<void> {
  await finishGuestDeletion();
  const [data, phone] = await Promise.all([ownFetch<object>('/user/export', {}, TIMEOUT_MS), readOwnRecords()]);
  const text = JSON.stringify({ ...data, phone }, null, 2);
  const name = `kestrun_export_${isoDate(Date.now())}.json`;
  if (text.length > LONGEST_MESSAGE) await shareTextFile(text, { name, mimeType: 'application/json' });
  else await shareText({ message: text, title: name });
}
