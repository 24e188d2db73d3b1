import { storage } from '@/platform/storage';
import { clearRecords } from '@/storage/dataCleared';
import { readRecords, replaceRecords, type Texts } from '@/storage/replacing';
import { isRecord, parseJson } from '@/utils/json';
import { createTaskQueue } from '@/utils/taskQueue';
import { joinRecords, type OwnRecords, RECORD_KEYS, recordsSince } from './accountBackup';
import { DELETED_AT, SYNCED } from '../guestDataMigration';
import { deleteGuestRecords } from './guestDeletion';
import { pushSurahPosition } from '../surahPositionPush';
import { LEFT, LEFT_BEHIND, whoseRecords } from './whoseRecords';

// A sign-out leaves everything on the phone. If its owner signs in again, all of it is theirs. If somebody else does,
// they take along what was marked since, and the rest waits here for its owner.

const BOOKMARKS = 'bookmark-store';
const KEYS = [...RECORD_KEYS.map(([, key]) => key), BOOKMARKS];

/** What the last member to sign out had marked until then. Of bookmarks the ids will do, and there may be thousands. */
interface Left {
  records: OwnRecords;
  ids: readonly string[];
}

const asideOf = (account: string) => `@kestrun_records_aside_v1 ${account}`;
interface Aside {
  records: OwnRecords;
  marks: StoredMarks;
  /** Missing in those of earlier versions. */
  synced?: unknown;
}

type Identified = Readonly<Record<string, unknown>>;
/** As the bookmark store keeps them. */
interface StoredMarks {
  bookmarks: readonly Identified[];
  collections: readonly Identified[];
  deletions: Readonly<Record<string, unknown>>;
}

const parsed = (texts: Texts, key: string): unknown => parseJson(texts.get(key) ?? 'null') ?? null;
const recordsIn = (texts: Texts): OwnRecords => Object.fromEntries(RECORD_KEYS.map(([name, key]) => [name, parsed(texts, key)]));

function marksIn(texts: Texts): StoredMarks & { state: Identified } {
  const stored = parsed(texts, BOOKMARKS);
  const state = isRecord(stored) && isRecord(stored.state) ? stored.state : {};
  const listOf = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);
  return {
    state,
    bookmarks: listOf(state.bookmarks),
    collections: listOf(state.collections),
    deletions: isRecord(state.deletions) ? state.deletions : {},
  };
}

function pick({ bookmarks, collections, deletions }: StoredMarks, isPicked: (id: unknown) => boolean): StoredMarks {
  return {
    bookmarks: bookmarks.filter(({ id }) => isPicked(id)),
    collections: collections.filter(({ id }) => isPicked(id)),
    deletions: Object.fromEntries(Object.entries(deletions).filter(([id]) => isPicked(id))),
  };
}

const entry = (key: string, value: unknown) => [key, JSON.stringify(value)] as const;

function leftIn(texts: Texts): Left {
  const { bookmarks, collections, deletions } = marksIn(texts);
  const marked = [...bookmarks, ...collections.filter(({ isDefault }) => !isDefault)];
  return { records: recordsIn(texts), ids: [...marked.map(({ id }) => String(id)), ...Object.keys(deletions)] };
}

async function leaveBehind(account: string): Promise<void> {
  pushSurahPosition.cancel();
  const left = leftIn(await readRecords(KEYS));
  // What the backend holds of the guest who signed in was to move into the account, and may never have got there.
  await deleteGuestRecords();
  await replaceRecords([whoseRecords.key], () => [entry(LEFT, left), entry(whoseRecords.key, { account: null, left: account })]);
}

/** Gives a member what is theirs: what they had left here, and what was marked since the last sign-out. */
async function takeOver(account: string, owner: string | null): Promise<void> {
  const takenOver = entry(whoseRecords.key, { account, left: null });
  const isAllTheirs = !owner && !(await storage.getItem(asideOf(account)));
  if (isAllTheirs) return replaceRecords([whoseRecords.key, SYNCED], () => [takenOver, entry(LEFT, null), entry(SYNCED, null)]);

  await replaceRecords([...KEYS, whoseRecords.key, LEFT, SYNCED, asideOf(account)], (texts) => {
    // Were it lost, all would be the owner's: better than to hand it to somebody else.
    const left = owner ? ((parsed(texts, LEFT) as Left | null) ?? leftIn(texts)) : null;
    const now = recordsIn(texts);
    const entriesOf = (records: OwnRecords) =>
      RECORD_KEYS.filter(([name, key]) => records[name] || texts.get(key)).map(([name, key]) => entry(key, records[name] ?? null));
    // What a guest has taken back of it the owner hasn't.
    if (owner === account) return [...entriesOf(joinRecords(now, left!.records)), takenOver, entry(LEFT, null)];

    const aside = parsed(texts, asideOf(account)) as Aside | null;
    const since = left ? recordsSince(left.records, now) : now;
    const { state, ...marks } = marksIn(texts);
    const theirs = new Set<unknown>(left?.ids);
    const mine = pick(marks, (id) => !theirs.has(id));
    return [
      ...entriesOf(aside ? joinRecords(since, aside.records) : since),
      entry(BOOKMARKS, {
        state: {
          ...state,
          bookmarks: [...mine.bookmarks, ...(aside?.marks.bookmarks ?? [])],
          collections: [...mine.collections, ...(aside?.marks.collections ?? [])],
          deletions: { ...mine.deletions, ...aside?.marks.deletions },
        },
        version: 0,
      }),
      entry(SYNCED, aside?.synced ?? null),
      entry(asideOf(account), null),
      ...(owner && left
        ? [entry(asideOf(owner), { records: left.records, marks: pick(marks, (id) => theirs.has(id)), synced: parsed(texts, SYNCED) })]
        : []),
      takenOver,
      entry(LEFT, null),
    ];
  });
}

/** Their earlier forms: the app would take them over anew. */
const EARLIER = [
  '@quran_favorites',
  '@quran_favorite_surahs',
  '@bookmark_collections',
  '@bookmark_verses',
  '@kestrun_quran_state',
  '@quran_high_water',
  '@quran_sure_progress',
];

/** Deletes what the user has marked on this phone. What waits here for other members stays. */
export const deleteRecords = (): Promise<void> => clearRecords([...KEYS, ...EARLIER, SYNCED, DELETED_AT, ...LEFT_BEHIND]);

const inTurn = createTaskQueue();

/**
 * Makes the records on this phone those of an account, or of a guest. To be finished before there is a token: with one,
 * they go to its account. One that the app didn't live to finish is made up for at the next start.
 */
export const handOver = (account: string | null): Promise<void> =>
  inTurn(async () => {
    const whose = await whoseRecords.read();
    if ((whose?.account ?? null) === account) return;
    if (whose?.account) await leaveBehind(whose.account);
    if (account) await takeOver(account, whose?.account ?? whose?.left ?? null);
  });
