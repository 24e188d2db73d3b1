import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';

interface Whose {
  /** The account whose records this phone holds; null for a guest's. */
  account: string | null;
  /** Among a guest's: those of the member who has signed out. */
  left: string | null;
}

/** Null on a phone where nobody has ever signed in, or not since this is known. */
export const whoseRecords = createStoredRecord<Whose | null>({
  key: '@kestrun_records_of_v1',
  parse: (stored) =>
    isRecord(stored)
      ? {
          account: typeof stored.account === 'string' ? stored.account : null,
          left: typeof stored.left === 'string' ? stored.left : null,
        }
      : undefined,
  empty: () => null,
});

export const LEFT = '@kestrun_left_records_v1';

/** For a guest who deletes everything: nothing here is anybody else's any more. */
export const LEFT_BEHIND = [whoseRecords.key, LEFT];

let known: Whose | null = null;
const learn = (whose: Whose | null) => {
  known = whose;
};
whoseRecords.subscribe(learn);
whoseRecords.read().then(learn, () => undefined);

/** Whether a guest holds the records of a member who has signed out. */
export const areLeftBehind = (): boolean => Boolean(known?.left);

/** Whether the backend would take this phone's records for those of whoever they belong to. */
export async function mayBeSent(isSignedIn: boolean): Promise<boolean> {
  const whose = await whoseRecords.read();
  return !whose || (isSignedIn ? whose.account !== null : whose.account === null && whose.left === null);
}
