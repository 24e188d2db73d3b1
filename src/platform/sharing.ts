import { File, Paths } from 'expo-file-system';
import { shareAsync } from 'expo-sharing';
import { Share } from 'react-native';
import { onForeground } from './lifecycle';

export interface OutgoingText {
  message: string;
  /** Names it in the share sheet, and is the subject of a mail. */
  title?: string;
}

/** A browser without a share sheet has copied the text instead, and somebody should say so: see `useShareText`. */
export type ShareOutcome = 'shared' | 'dismissed' | 'copied';

export interface OutgoingFile {
  name: string;
  mimeType: string;
}

/** A longer text has to go out as a file: the share sheet doesn't take it. */
export const LONGEST_MESSAGE = 100_000;

/** Android never tells whether the user went on to share: it always says "shared". */
export async function shareText({ message, title }: OutgoingText): Promise<ShareOutcome> {
  const { action } = await Share.share({ message, title }, { dialogTitle: title });
  return action === Share.dismissedAction ? 'dismissed' : 'shared';
}

/** Hands over a file on this device, by its address. Resolves when the share sheet has closed, shared or not. */
export async function shareFile(address: string, { mimeType }: OutgoingFile): Promise<void> {
  let stop = () => {};
  // The package never tells of the end where Android has closed the app's screen meanwhile.
  const isBack = new Promise<void>((resolve) => {
    stop = onForeground(resolve);
  });
  try {
    await Promise.race([shareAsync(address, { mimeType }), isBack]);
  } finally {
    stop();
  }
}

/** Hands over a text as a file, where it is too long for a message: the share sheet of Android takes some 100,000 characters. */
export async function shareTextFile(text: string, file: OutgoingFile): Promise<void> {
  const written = new File(Paths.cache, file.name);
  written.create({ overwrite: true });
  await written.write(text);
  await shareFile(written.uri, file);
}
