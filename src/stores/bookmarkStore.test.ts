import { loadAnew } from '@/platform/doubles/restart';
import { clearSecureStore, secureStore } from '@/platform/doubles/secureStore';
import { storage } from '@/platform/storage';
import { announceDataCleared } from '@/storage/dataCleared';
import type { Bookmark, useBookmarkStore } from './bookmarkStore';

const verse = (surahNumber: number, verseNumber: number, more = {}) => ({
  surahNumber,
  verseNumber,
  surahName: '',
  arabicText: '',
  ...more,
});
const keys = (bookmarks: readonly Bookmark[]) => bookmarks.map(({ surahNumber, verseNumber }) => `${surahNumber}:${verseNumber}`);

/** The backend as it keeps the lists of one device. */
const backend = {
  isReachable: true,
  bookmarks: [] as object[],
  collections: [] as object[],
  deletions: {},
  pushes: 0,
};

async function answer(url: string, { method, body }: RequestInit = {}) {
  if (!backend.isReachable) throw new TypeError('Network request failed');
  if (method === 'POST') {
    const sent = JSON.parse(String(body));
    const withKept = (name: 'bookmarks' | 'collections') => {
      const isLeft = ({ id }: { id?: string }) => !(id! in sent.deletions) && !sent[name].some((other: { id: string }) => other.id === id);
      return [...sent[name], ...backend[name].filter(isLeft)];
    };
    Object.assign(backend, { bookmarks: withKept('bookmarks'), collections: withKept('collections') });
    backend.pushes++;
  }
  const data = url.endsWith('/collections') ? backend.collections : { bookmarks: backend.bookmarks, deletions: backend.deletions };
  return { ok: true, json: async () => ({ success: true, data }) };
}

/** A start of the app; what is on the device stays. */
async function start(meanwhile: (store: typeof useBookmarkStore) => void = () => {}) {
  const store = loadAnew(() => jest.requireActual<{ useBookmarkStore: typeof useBookmarkStore }>('./bookmarkStore').useBookmarkStore);
  meanwhile(store);
  const begun = store.getState().migrateFromQuranContext().then(store.getState().pullFromBackend);
  await jest.advanceTimersByTimeAsync(10);
  void begun;
  return store.getState;
}
const pushed = () => jest.advanceTimersByTimeAsync(5010);

beforeEach(async () => {
  jest.useFakeTimers({ now: Date.UTC(2026, 1, 3, 10) });
  Object.assign(backend, { isReachable: true, bookmarks: [], collections: [], deletions: {}, pushes: 0 });
  jest.spyOn(globalThis, 'fetch').mockImplementation(answer as never);
  await storage.removeMany(await storage.getAllKeys());
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

it('marks a verse once, files it and keeps its note', async () => {
  const state = await start();
  expect(state().toggleBookmark(verse(2, 255, { arabicText: 'x'.repeat(150) }))).toBe(true);
  const { id, sortOrder } = state().createCollection({ name: 'Ezber', color: '#fff', icon: '📗' });
  expect(sortOrder).toBe(3);
  state().moveToCollection(2, 255, id);
  state().addBookmark(verse(2, 255, { note: 'n' }));
  expect(state().bookmarks).toMatchObject([{ collectionId: id, note: 'n', arabicText: 'x'.repeat(100) }]);

  state().deleteCollection(id);
  state().deleteCollection('default_notes');
  expect([state().getUncategorizedBookmarks().length, state().collections.length]).toEqual([1, 3]);
  expect(state().toggleBookmark(verse(2, 255))).toBe(false);
  expect(state().bookmarks).toEqual([]);
});

it('finds all marks again after a start that came at once', async () => {
  const state = await start();
  state().addBookmark(verse(1, 1));
  state().addBookmark(verse(2, 2));
  await jest.advanceTimersByTimeAsync(1);
  backend.isReachable = false;
  expect(keys((await start())().bookmarks)).toEqual(['2:2', '1:1']);
});

it.each([true, false])('changes of a verse with two bookmarks the one on show, and keeps the note that nobody has seen yet (at once: %s)', async (isAtOnce) => {
  backend.isReachable = false;
  const twins = ['shown', 'hidden'].map((note) => ({ ...verse(2, 255), id: note, note, createdAt: 1, updatedAt: 1 }));
  await storage.setItem('bookmark-store', JSON.stringify({ state: { bookmarks: twins, _migrationVersion: 1 }, version: 0 }));
  const change = (store: Pick<typeof useBookmarkStore, 'getState'>) => store.getState().addBookmark(verse(2, 255, { note: 'changed' }));
  const getState = await start(isAtOnce ? change : undefined);
  if (!isAtOnce) change({ getState });
  expect(getState().bookmarks.map(({ note }) => note)).toEqual(['changed', 'hidden']);
});

it('loses no mark to a storage that can\'t be read at first or holds nonsense', async () => {
  const marks = [verse(1, 1, { id: 'a', note: 'n' }), 'nonsense', verse(2, 2, { id: 'b' })];
  await storage.setItem('bookmark-store', JSON.stringify({ state: { bookmarks: marks, collections: 7 } }));
  jest.spyOn(storage, 'getItem').mockRejectedValueOnce(new Error('busy'));
  const state = await start((store) => {
    store.getState().addBookmark(verse(1, 1));
    store.getState().addBookmark(verse(3, 3));
  });
  await jest.advanceTimersByTimeAsync(3000);
  expect(keys(state().bookmarks)).toEqual(['3:3', '1:1', '2:2']);
  expect(state().getBookmark(1, 1)).toMatchObject({ id: 'a', note: 'n' });
  expect(state().collections).toHaveLength(3);
  expect(JSON.parse((await storage.getItem('bookmark-store'))!).state.bookmarks).toHaveLength(3);
});

describe('with the backend', () => {
  const NOW = Date.UTC(2026, 1, 3, 10);
  const sent = (surah: number, number: number, updatedAt: unknown, more = {}) =>
    verse(surah, number, { id: `s${number}`, createdAt: '2026-01-01T00:00:00Z', updatedAt, ...more });

  it('leaves with the account what was deleted on this phone alone, until it is asked for', async () => {
    backend.bookmarks = [sent(2, 1, NOW - 1000), sent(2, 2, NOW - 1000)];
    const state = await start();
    announceDataCleared(['bookmark-store']);
    await state().noteDeletion();
    await jest.advanceTimersByTimeAsync(100);
    state().addBookmark(verse(2, 3));
    await pushed();
    expect(keys(state().bookmarks)).toEqual(['2:3']);
    expect(keys(backend.bookmarks as Bookmark[])).toEqual(['2:3', '2:1', '2:2']);
    backend.bookmarks.push(sent(2, 4, Date.now()));
    const again = await start();
    expect(keys(again().bookmarks)).toEqual(['2:3', '2:4']);
    await again().exchange();
    expect(keys(again().bookmarks).sort()).toEqual(['2:1', '2:2', '2:3', '2:4']);
  });

  it('sends a burst of edits once', async () => {
    const state = await start();
    for (let number = 1; number <= 3; number++) {
      state().addBookmark(verse(2, number));
      await jest.advanceTimersByTimeAsync(1000);
    }
    await pushed();
    expect([backend.pushes, backend.bookmarks.length]).toEqual([1, 3]);
  });

  it('joins both lists: of a verse the newer version, and all that only one side knows', async () => {
    const first = await start();
    for (const number of [1, 2]) first().addBookmark(verse(2, number, { note: 'mine', surahName: 'Bakara' }));
    first().toggleBookmark(verse(2, 4));
    const { id } = first().getBookmark(2, 2)!;
    await jest.advanceTimersByTimeAsync(2500);
    backend.bookmarks = [
      sent(2, 1, NOW - 1, { note: 'theirs', collectionId: 'c' }),
      sent(2, 2, new Date(NOW + 1000).toISOString(), { id, note: 'new', surahName: '?' }),
      sent(2, 3, undefined),
      sent(2, 4, NOW - 1, { note: 'kept', collectionId: 'c' }),
      { surahNumber: 'x' },
    ];
    backend.collections = [{ id: 'c', name: 'C', updatedAt: NOW }];
    const state = await start();
    expect(state().bookmarks).toMatchObject([
      { verseNumber: 4, note: 'kept', collectionId: 'c' },
      { verseNumber: 2, note: 'new', surahName: 'Bakara' },
      // Two phones have each written something about this verse.
      { verseNumber: 1, note: 'theirs\n\nmine', collectionId: 'c' },
      { verseNumber: 3, createdAt: Date.UTC(2026, 0, 1) },
    ]);
    expect(state().collections.at(-1)).toMatchObject({ id: 'c' });
  });

  it('brings nothing back that was deleted offline, unless it was changed elsewhere since', async () => {
    backend.bookmarks = [sent(2, 1, NOW - 1), sent(2, 2, NOW - 1)];
    backend.collections = [{ id: 'c', name: 'C', updatedAt: NOW - 1 }];
    const first = await start();
    backend.isReachable = false;
    first().removeAllBookmarks();
    first().deleteCollection('c');
    await pushed();

    backend.isReachable = true;
    backend.bookmarks = [sent(2, 1, NOW - 1), sent(2, 2, NOW + 1000), sent(2, 4, NOW + 1000, { collectionId: 'c' })];
    const state = await start();
    expect(keys(state().bookmarks)).toEqual(['2:2', '2:4']);
    expect([state().collections.length, state().getUncategorizedBookmarks().length]).toEqual([3, 2]);
    await pushed();
    expect([backend.bookmarks.length, backend.collections.length, Object.keys(state().deletions)]).toEqual([2, 3, []]);
  });

  it('forgets what another phone has deleted, unless it was changed here since', async () => {
    const state = await start();
    for (const number of [1, 2, 3, 4]) state().addBookmark(verse(2, number));
    await pushed();
    const deletedAt = Date.now();
    const idOf = (number: number) => state().getBookmark(2, number)!.id;
    backend.deletions = { [idOf(1)]: deletedAt, [idOf(2)]: deletedAt, [idOf(3)]: 1 };
    backend.bookmarks = [];
    await jest.advanceTimersByTimeAsync(10);
    state().updateNote(2, 2, 'later');
    await pushed();
    expect(keys(state().bookmarks)).toEqual(['2:4', '2:3', '2:2']);
    expect(backend.bookmarks).toHaveLength(3);
  });

  it('keeps edits and deletions that are made after a clock that ran ahead was set right', async () => {
    const state = await start();
    jest.setSystemTime(NOW + 5 * 3_600_000);
    for (const number of [1, 2]) state().addBookmark(verse(2, number, { note: 'early' }));
    await pushed();
    jest.setSystemTime(NOW);
    state().updateNote(2, 1, 'later');
    state().removeBookmark(2, 2);
    await pushed();
    await start();
    expect((await start())().bookmarks).toMatchObject([{ verseNumber: 1, note: 'later' }]);
    expect(backend.bookmarks).toHaveLength(1);
  });

  it('deletes what was deleted, not what the account has of the same verse', async () => {
    const state = await start();
    state().toggleBookmark(verse(2, 255));
    state().toggleBookmark(verse(2, 255));
    backend.bookmarks = [sent(2, 255, NOW - 1, { note: 'the account’s' })];
    await state().joinAccount();
    expect(state().bookmarks).toMatchObject([{ note: 'the account’s' }]);
    expect(backend.bookmarks).toHaveLength(1);
  });

  it('sends at the next start what was marked offline, and only then', async () => {
    const first = await start();
    backend.isReachable = false;
    first().addBookmark(verse(2, 1));
    await pushed();
    backend.isReachable = true;
    backend.bookmarks = [sent(5, 5, NOW)];
    await start();
    // This time the app is closed before it can send anything.
    jest.clearAllTimers();
    await start();
    await pushed();
    expect([backend.pushes, backend.bookmarks.length]).toEqual([1, 2]);
    await start();
    await pushed();
    expect(backend.pushes).toBe(1);
  });

  it('takes in what other devices added before it sends its own lists', async () => {
    backend.isReachable = false;
    const state = await start();
    backend.isReachable = true;
    backend.bookmarks = [sent(5, 5, NOW)];
    state().addBookmark(verse(1, 1));
    await pushed();
    expect(backend.bookmarks).toHaveLength(2);
  });

  it('takes in what the account holds before it sends its own lists there', async () => {
    const state = await start();
    backend.bookmarks = [sent(5, 5, NOW)];
    state().addBookmark(verse(1, 1));
    void state().joinAccount();
    // The lists are sent at once, as the user's other phone may be signing in, too.
    await jest.advanceTimersByTimeAsync(100);
    expect(backend.bookmarks).toHaveLength(2);
  });

  it('never puts its lists in place of those of an account that signs in meanwhile', async () => {
    const state = await start();
    state().addBookmark(verse(1, 1));
    jest.mocked(fetch).mockImplementation(async (...request) => {
      await secureStore.setItem('kestrun_auth_token', 'member');
      return answer(...(request as [string])) as never;
    });
    await pushed();
    expect(backend.pushes).toBe(0);
    clearSecureStore();
  });

  it('sends an account also what was on its way to the lists of the guest when they signed in', async () => {
    const state = await start();
    state().addBookmark(verse(1, 1));
    jest.mocked(fetch).mockImplementation(async (...request) => {
      if (request[1]?.method === 'POST' && backend.pushes === 0) void state().joinAccount();
      return answer(...(request as [string])) as never;
    });
    await pushed();
    await pushed();
    expect(backend.pushes).toBe(2);
  });

  it('neither sends nor takes anything after the data was cleared', async () => {
    backend.bookmarks = [sent(5, 5, NOW)];
    const state = await start();
    state().addBookmark(verse(1, 1));
    void state().pullFromBackend();
    await Promise.resolve();
    announceDataCleared();
    await pushed();
    expect([backend.pushes, state().bookmarks]).toEqual([0, []]);
  });
});

it('takes over earlier bookmarks once, each verse once', async () => {
  await storage.setItem('@kestrun_quran_state', JSON.stringify({ bookmarks: [verse(1, 1, { note: 'a' }), verse(1, 1), verse(2, 2)] }));
  await storage.setItem('@bookmark_verses', JSON.stringify([{ surahId: 2, ayetNo: 2 }, { surahId: 3, ayetNo: 3, arapca: 'x' }, { surahId: 3, ayetNo: 3 }]));
  jest.spyOn(storage, 'getMany').mockRejectedValueOnce(new Error('busy'));
  expect((await start())().bookmarks).toEqual([]);
  const state = await start((store) => void store.getState().addBookmark(verse(2, 2, { note: 'mine' })));
  expect(keys(state().bookmarks).sort()).toEqual(['1:1', '2:2', '3:3']);
  expect([state().getBookmark(1, 1)?.note, state().getBookmark(2, 2)?.note]).toEqual(['a', 'mine']);
  state().removeBookmark(1, 1);
  await jest.advanceTimersByTimeAsync(2500);
  expect(keys((await start())().bookmarks).sort()).toEqual(['2:2', '3:3']);
});
