import { gatherAllGuestData, type GuestDataPayload } from '@/services/guestDataMigration';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { type OwnSettings, readOwnSettings } from '../ownSettings';
import { whoseRecords } from '../whoseRecords';
import { type Common, commonRecord } from './common';
import { isSame } from './joining';
import { NAMES } from './kinds';

/** What a phone holds for its account: the settings that its member has chosen, and what the account lacks of it all. */
export async function compareWithAccount(held: GuestDataPayload, common: Common): Promise<{ settings: OwnSettings; unsaved: string[] }> {
  const account = (await whoseRecords.read())?.account ?? '';
  const { settings, unsaved } = await readOwnSettings(account, held);
  const { records, shown = records } = common;
  return { settings, unsaved: [...unsaved, ...NAMES.filter((name) => !isSame(held[name] ?? null, shown[name] ?? null))] };
}

/** The names of all on this phone that its member's account lacks; "bookmarks" for any of them. */
export async function findUnsaved(): Promise<string[]> {
  const { unsaved } = await compareWithAccount(await gatherAllGuestData(), await commonRecord.read());
  return useBookmarkStore.getState().isUnsent ? [...unsaved, 'bookmarks'] : unsaved;
}
