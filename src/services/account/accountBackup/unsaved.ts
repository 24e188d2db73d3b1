import { gatherAllGuestData, type GuestDataPayload } from '@/services/guestDataMigration';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { readOwnSettings } from '../ownSettings';
import { whoseRecords } from '../whoseRecords';
import { type Common, commonRecord } from './common';
import { isSame } from './joining';
import { eachKind, KINDS, NAMES } from './kinds';

/** What this phone holds for its member's account, and the names of what the account lacks of it. */
export async function compareWithAccount(held: GuestDataPayload, { records, shown = records }: Common) {
  const own = eachKind((name) => KINDS[name].complete(held[name]));
  const { settings, unsaved } = await readOwnSettings((await whoseRecords.read())?.account ?? '', held);
  const changed = NAMES.filter((name) => !isSame(own[name], shown[name] ?? null));
  return { own, settings, unsaved: [...unsaved, ...changed] as string[] };
}

/** The names of all on this phone that its member's account lacks; "bookmarks" for any of them. */
export async function findUnsaved(): Promise<string[]> {
  const { unsaved } = await compareWithAccount(await gatherAllGuestData(), await commonRecord.read());
  return useBookmarkStore.getState().isUnsent ? [...unsaved, 'bookmarks'] : unsaved;
}
