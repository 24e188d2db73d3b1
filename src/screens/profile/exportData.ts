import { LONGEST_MESSAGE, shareText, shareTextFile } from '@/platform/sharing';
import { finishGuestDeletion } from '@/services/guestDeletion';
import { ownFetch } from '@/services/ownFetch';
import { isoDate } from '@/utils/isoDate';

const TIMEOUT_MS = 30_000;

/** Hands the user everything that the backend holds of them, as a message or, where that can't be, as a file. */
export async function exportData(): Promise<void> {
  await finishGuestDeletion();
  const text = JSON.stringify(await ownFetch('/user/export', {}, TIMEOUT_MS), null, 2);
  const name = `kestrun_export_${isoDate(Date.now())}.json`;
  if (text.length > LONGEST_MESSAGE) await shareTextFile(text, { name, mimeType: 'application/json' });
  else await shareText({ message: text, title: name });
}
