import { createStoredRecord } from '@/storage/storedRecord';
import { isRecord } from '@/utils/json';

interface Whose {
  /** The account whose records this phone holds; null for a guest's. */
  account: string | null;
  /** The member who has signed out here last: their records are still among a guest's. */
  signedOut: string | null;
  /** The e-mail address of that member, whether signed in or out. */
  email: string | null;
}

/** An owner that can't be read is somebody all the same: else their records would go to whoever signs in next. */
export const SOMEBODY = 'somebody';
const isTextOrNull = (value: unknown): value is string | null => value === null || typeof value === 'string';

/** Null on a phone where nobody has signed in since the app notes this. */
export const whoseRecords = createStoredRecord<Whose | null>({
  key: '@kestrun_records_of_v1',
  parse(stored) {
    if (!isRecord(stored)) return undefined;
    const { account, signedOut, email } = stored;
    if (!isTextOrNull(account) || !isTextOrNull(signedOut)) return { account: null, signedOut: SOMEBODY, email: null };
    return { account, signedOut, email: typeof email === 'string' ? email : null };
  },
  empty: () => null,
});

/** What the member had marked when they signed out. */
export const AT_SIGN_OUT = '@kestrun_records_at_sign_out_v1';

/** What waits here for a member while another one has signed in. */
export const asideOf = (account: string) => `@kestrun_records_aside_v1 ${account}`;

/** Without these two all that is on this phone belongs to whoever uses it. */
export const SIGN_OUT_RECORDS = [whoseRecords.key, AT_SIGN_OUT];

let known: Whose | null = null;
const learn = (whose: Whose | null) => {
  known = whose;
};
whoseRecords.subscribe(learn);
whoseRecords.read().then(learn, () => undefined);

/** Whether a guest holds the records of a member who has signed out. */
export const isMemberSignedOut = (): boolean => Boolean(known?.signedOut);

/** Whether this phone's records would reach their owner: the backend takes them for those of whoever is signed in. */
export async function mayBeSent(isSignedIn: boolean): Promise<boolean> {
  const whose = await whoseRecords.read();
  return !whose || (isSignedIn ? whose.account !== null : whose.account === null && whose.signedOut === null);
}
