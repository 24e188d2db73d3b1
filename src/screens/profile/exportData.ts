import { LONGEST_MESSAGE, shareText, shareTextFile } from '@/platform/sharing';
import { ownFetch } from '@/services/ownFetch';

const TIMEOUT_MS = 30_000;

/** Hands the user everything that the backend holds of them, as a message or, where that can't be, as a file. */
export async function exportData(): Promise<void> {
  const text = JSON.stringify(await ownFetch('/user/export', {}, TIMEOUT_MS), null, 2);
  const name = `kestrun_export_${new Date().toISOString().slice(0, 10)}.json`;
  if (text.length > LONGEST_MESSAGE) await shareTextFile(text, { name, mimeType: 'application/json' });
  else await shareText({ message: text, title: name });
}
