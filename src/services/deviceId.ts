import { secureStore } from '@/platform/secureStore';
import { storage } from '@/platform/storage';
import { generateUUID } from '@/platform/uuid';
import { createSignal } from '@/utils/signal';
import { together } from '@/utils/together';

export { generateUUID };

const KEY = '@kestrun_guest_uuid';
/** The same text as `SEALED_MARK`. A phone set up from this one gets `MARK` alone: the other lies in the keystore. */
const MARK = '@kestrun_phone_mark_v1';
const SEALED_MARK = 'kestrun_phone_mark';

/** This phone was set up from another one: it has that one's records, but none of its permissions. */
export const wasCopied = createSignal();

async function noticeCopy(): Promise<void> {
  const mark = await storage.getItem(MARK);
  if (mark && (await secureStore.getItem(SEALED_MARK)) === mark) return;
  const next = generateUUID();
  // Comes first, and throws if the keystore no longer works: else the identifier would change with every start.
  await secureStore.setItem(SEALED_MARK, next);
  // With one identifier, the two phones would sign each other out and share a guest's records.
  if (mark) await renewDeviceId();
  await storage.setItem(MARK, next);
  if (mark) wasCopied.emit();
}

let noticed: Promise<void> | undefined;
/** Once in each run of the app. Where the keystore fails, the phone counts as the same. */
const noticedCopy = () =>
  (noticed ??= noticeCopy().catch(() => {
    noticed = undefined;
  }));

/**
 * The identifier of this installation, which is also the guest's. The backend keeps the device's records by it.
 * Made on first use. Rejects when it can't be read or stored: one that isn't kept would leave its records behind.
 */
export const getDeviceId = together<void, string>(async () => {
  await noticedCopy();
  return (await storage.getItem(KEY)) || renewDeviceId();
});

const SHOWN_LETTERS = 13;
/**
 * The beginning of the identifier, by which the app's makers find a guest's records. All of it opens them: it may stand in
 * nothing that the user hands on.
 */
export const getShownDeviceId = async (): Promise<string> => (await getDeviceId()).slice(0, SHOWN_LETTERS);

/** Makes this a new installation to the backend, as after the account was deleted. */
export async function renewDeviceId(): Promise<string> {
  const made = generateUUID();
  await storage.setItem(KEY, made);
  return made;
}
