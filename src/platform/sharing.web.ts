import { copyText } from './clipboard';
import { download } from './download';
import type { OutgoingFile, OutgoingText, ShareOutcome } from './sharing';

/** In a browser each export goes out as a file: somebody who wants to keep it is better served by a download than by a copy. */
export const LONGEST_MESSAGE = 0;

/** Opens the browser's share sheet; undefined where it has none, or none for such data. */
async function share(data: ShareData): Promise<'shared' | 'dismissed' | undefined> {
  if (!navigator.canShare?.(data)) return undefined;
  try {
    await navigator.share(data);
    return 'shared';
  } catch (error) {
    return error instanceof DOMException && error.name === 'AbortError' ? 'dismissed' : undefined;
  }
}

export async function shareText({ message, title }: OutgoingText): Promise<ShareOutcome> {
  const outcome = await share({ text: message, title });
  if (outcome) return outcome;
  await copyText(message);
  return 'copied';
}

async function send(content: Blob, { name, mimeType }: OutgoingFile): Promise<void> {
  const file = new File([content], name, { type: mimeType });
  if (!(await share({ files: [file] }))) download(file, name);
}

export async function shareFile(address: string, file: OutgoingFile): Promise<void> {
  await send(await (await fetch(address)).blob(), file);
}

export async function shareTextFile(text: string, file: OutgoingFile): Promise<void> {
  await send(new Blob([text]), file);
}
