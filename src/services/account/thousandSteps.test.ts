import { writeFileSync } from 'node:fs';
import { type Phone, startWorld } from '@/platform/doubles/phones';
import { getTodayInTimezone } from '@/utils/timezone';

// Two phones, a tablet and two members take turns at random. Each phone has a surah of its own, of which it is known what
// must come of it, and all share another one, whose words stay until somebody who sees them deletes them.
// A failure names its seed: SEED=7 repeats it, LOG=/tmp/steps tells its steps.
// SEEDS=100 tries so many, from SEED on, and STEPS=5000 goes further with each.

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const STEPS = Number(process.env.STEPS ?? 1000);
const SEEDS = Array.from({ length: Number(process.env.SEEDS ?? 1) }, (_, index) => Number(process.env.SEED ?? 1) + index);
const SHARED_SURAH = 9;
const PRAYERS = ['imsak', 'ogle', 'ikindi', 'aksam', 'yatsi'] as const;

/** Marked verses with the words of their notes, marked prayers, verses that were read, and favourite mosques. */
interface Marks {
  verses: Map<string, Set<string>>;
  prayers: Set<string>;
  read: Set<string>;
  mosques: Set<string>;
}
const nothing = (): Marks => ({ verses: new Map(), prayers: new Set(), read: new Set(), mosques: new Set() });

function join(into: Marks, { verses, prayers, read, mosques }: Marks) {
  for (const [verse, words] of verses) into.verses.set(verse, new Set([...(into.verses.get(verse) ?? []), ...words]));
  for (const prayer of prayers) into.prayers.add(prayer);
  for (const verse of read) into.read.add(verse);
  for (const mosque of mosques) into.mosques.add(mosque);
}

interface Member {
  email: string;
  id: string;
  marks: Marks;
  /** The marks that they have deleted. */
  deleted: Set<string>;
  /** Marks that may be there or not since another account's records came along. */
  unsure: Set<string>;
  /** Whether the backend has lost the account. */
  isGone?: boolean;
}

interface User {
  phone: Phone;
  surah: number;
  isOnline: boolean;
  member?: Member;
  /** Who has signed out here last, and which of their verses a guest has since removed: the account keeps them. */
  signedOut?: Member;
  removed: Set<string>;
  /** Whether a member's account doesn't know all of their marks here yet: then nobody empties the phone. */
  isUnsent: boolean;
  /** Whether a member has deleted all here and hasn't asked for it since. */
  isCleared: boolean;
  /** What the phone itself has marked or can't have lost, as it was after its last step. */
  shown: Set<string>;
  guest: Marks;
  guestWords: string[];
  /** Whether the guest's marks are those of an account that is gone: other phones may have them, too. */
  isHeir?: boolean;
}

/** Prayers are kept for two weeks, which a longer walk outlasts. */
const isRecent = (day: string) => Date.parse(day.slice(0, 10)) > Date.now() - 12 * 24 * HOUR_MS;

const isIn = ({ verses, prayers, read, mosques }: Marks, mark: string) =>
  mark.startsWith('read ') ? read.has(mark.slice('read '.length)) : verses.has(mark) || mosques.has(mark) || (prayers.has(mark) && isRecent(mark));

/** What is usual at the places that a phone may be taken to. Nobody here picks a method. */
const USUAL = [{ method: 'diyanet', madhab: 'hanafi' }, { method: 'north_america', madhab: 'shafi' }, { method: 'mwl', madhab: 'shafi' }];

const world = startWorld();

function createRandom(seed: number) {
  let state = seed * 2654435761;
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
  const below = (count: number) => Math.floor(next() * count);
  return { below, of: <T>(list: readonly T[]): T => list[below(list.length)]! };
}

type Days = { date: string; prayers: Record<string, boolean> }[];
const prayersIn = (days: Days = []) => days.filter(({ date }) => isRecent(date)).flatMap(({ date, prayers }) => PRAYERS.filter((key) => prayers[key]).map((key) => `${date} ${key}`)).sort();
const prayersOn = (phone: Phone) => prayersIn(phone.stored('@prayer_tracking_v2')?.weeklyRecords);

type Entries = Record<string, { ranges?: readonly (readonly [number, number])[] }>;
const readIn = (entries: Entries = {}) =>
  Object.entries(entries)
    .flatMap(([surah, { ranges = [] }]) => ranges.flatMap(([first, last]) => Array.from({ length: last - first + 1 }, (_, index) => `${surah}:${first + index}`)))
    .sort();
const readOn = (phone: Phone) => readIn(phone.app.useProgressStore.getState().highWater.surah);

const mosquesOn = (phone: Phone): string[] => phone.stored('@mosque_favorites') ?? [];

/** A verse may have two bookmarks until the next exchange. */
const versesOn = ({ bookmarks }: Phone) => {
  const notes = Map.groupBy(bookmarks, ({ surahNumber, verseNumber }) => `${surahNumber}:${verseNumber}`);
  return new Map([...notes].map(([verse, twins]) => [verse, new Set(twins.flatMap(({ note }) => [...wordsOf(note)]))]));
};
const marksOn = (phone: Phone): Marks => ({
  verses: versesOn(phone),
  prayers: new Set(prayersOn(phone)),
  read: new Set(readOn(phone)),
  mosques: new Set(mosquesOn(phone)),
});

const wordsOf = (note: string) => new Set(note.split('\n\n').filter(Boolean));

it.each(SEEDS)('a thousand steps end with the same records everywhere, nothing lost and nothing foreign (seed %i)', async (seed) => {
  const random = createRandom(seed);
  const log: string[] = [];
  const members: Member[] = [];
  const everybody: Member[] = [];
  const users: User[] = [];
  /** The members who may see a word. */
  const readers = new Map<string, Set<Member>>();
  const tell = (step: string) => {
    log.push(step);
    if (process.env.LOG) writeFileSync(process.env.LOG, log.join('\n'));
  };

  for (const [index, name] of ['phone', 'other phone', 'tablet'].entries()) {
    const phone = world.createPhone(`${name} ${seed}`);
    await phone.start();
    if (index === 0) await phone.act(() => phone.app.notifications.update((settings) => ({ ...settings, globalEnabled: false })));
    users.push({ phone, surah: index + 2, isOnline: true, removed: new Set(), isUnsent: false, isCleared: false, shown: new Set(), guest: nothing(), guestWords: [] });
  }
  const addMember = (id: string, email: string): Member => {
    const member = { email, id, marks: nothing(), deleted: new Set<string>(), unsure: new Set<string>() };
    members.push(member);
    everybody.push(member);
    return member;
  };
  let addresses = 0;
  const newAddress = () => `member-${addresses++}-${seed}@example.org`;
  for (let count = 0; count < 2; count++) {
    const { phone } = users[0]!;
    const email = newAddress();
    await phone.signUp(email);
    users[0]!.signedOut = addMember(phone.user!.id, email);
    await phone.signOut();
  }

  /** Notes as unsure those of another account's marks that more than one phone has a say in. */
  const doubt = ({ surah }: User, member: Member, marks: Marks) => {
    const isSure = (mark: string) => Number.parseInt(mark) === surah && !member.deleted.has(mark) && !member.marks.verses.has(mark);
    for (const mark of [...marks.verses.keys(), ...marks.mosques]) if (!isSure(mark)) member.unsure.add(mark);
  };
  const takeAlong = (user: User, member: Member) => {
    if (user.isHeir) doubt(user, member, user.guest);
    join(member.marks, user.guest);
    for (const word of user.guestWords) readers.get(word)!.add(member);
    Object.assign(user, { guest: nothing(), guestWords: [], isHeir: false });
  };
  const enter = (user: User, member: Member) => {
    takeAlong(user, member);
    Object.assign(user, { member, signedOut: undefined, removed: new Set(), isUnsent: true, isCleared: false });
  };
  const signOut = (user: User) => {
    const { phone, member } = user;
    const hidden = [...member!.marks.verses.keys()].filter((verse) => !marksOn(phone).verses.has(verse));
    Object.assign(user, { member: undefined, signedOut: member, removed: new Set(hidden), isCleared: false });
  };

  /** Of the shared surah: the words that each member has had on each phone, and those that they have deleted there. */
  const histories = new Map<string, { had: Set<string>; deleted: Set<string> }>();
  const historyOf = ({ phone }: User, { id }: Member) => {
    const key = `${phone.name} ${id}`;
    return histories.get(key) ?? histories.set(key, { had: new Set(), deleted: new Set() }).get(key)!;
  };
  /** Words that somebody has deleted, wherever; the bookmarks that each word has stood in; and those that were removed. */
  const erased = new Set<string>();
  const homes = new Map<string, Set<string>>();
  const removedIds = new Set<string>();
  const sharedOn = ({ phone }: User) => phone.bookmarks.filter(({ surahNumber }) => surahNumber === SHARED_SURAH);
  const sharedWordsOn = (user: User) => sharedOn(user).flatMap(({ note }) => note.split('\n\n').filter(Boolean));
  /** Words whose bookmark one phone has removed may be gone or not: another phone may have edited it later. */
  const isInDoubt = (word: string) => [...(homes.get(word) ?? [])].some((id) => removedIds.has(id));
  const noteRemoval = (user: User, bookmarks = sharedOn(user)) => {
    for (const { id } of bookmarks) removedIds.add(id);
  };

  /** `isWhole` where the phone has just heard all that its account has. */
  const checkShared = (user: User, isWhole = false) => {
    for (const { id, note } of sharedOn(user)) {
      expect([...wordsOf(note)].join('\n\n')).toBe(note);
      for (const word of wordsOf(note)) homes.set(word, (homes.get(word) ?? new Set<string>()).add(id));
    }
    if (!user.member || user.member.isGone) return;
    const { had, deleted } = historyOf(user, user.member);
    const shown = sharedWordsOn(user);
    for (const word of shown) had.add(word);
    if (!isWhole) return;
    const lost = [...had].filter((word) => !shown.includes(word) && !erased.has(word) && !isInDoubt(word));
    const back = shown.filter((word) => deleted.has(word) && !isInDoubt(word));
    expect({ lost, back }).toEqual({ lost: [], back: [] });
  };

  /** What a phone showed before somebody signed in, and how often it had asked whose that is. */
  const arrival = ({ phone }: User) => ({ marks: marksOn(phone), questions: phone.questions.length });
  type Arrival = ReturnType<typeof arrival>;

  /** After a sign-in: all that the phone holds comes along, if it is the member's or of an account that is gone. */
  const arrive = (user: User, member: Member, { marks, questions }: Arrival, isOneUser: boolean) => {
    const { phone, signedOut } = user;
    const isAllTheirs = signedOut && signedOut !== member && (signedOut.isGone || (isOneUser && phone.questions.length > questions));
    if (isAllTheirs) {
      tell('  with all that is here');
      doubt(user, member, marks);
      for (const words of marks.verses.values()) for (const word of words) readers.get(word)!.add(member);
      join(member.marks, marks);
    } else if (signedOut && signedOut !== member) {
      user.shown = new Set([...user.shown].filter((mark) => isIn(user.guest, mark)));
    }
    if (isAllTheirs || !signedOut || signedOut === member) {
      const shared = [...marks.verses].filter(([verse]) => Number.parseInt(verse) === SHARED_SURAH);
      for (const word of shared.flatMap(([, words]) => [...words])) historyOf(user, member).had.add(word);
    }
    enter(user, member);
  };

  /** Whose marks a verse is among, if any. A guest sees only what the phone itself has of the member. */
  const verseHolder = ({ member, guest, signedOut }: User, verse: string, isShown: boolean): Marks | undefined => {
    const own = member?.marks ?? guest;
    if (own.verses.has(verse)) return own;
    // A mark on show that the guest hasn't made is the member's, even if they have since removed it on another phone.
    return isShown ? signedOut?.marks : undefined;
  };

  /** Looks for marks that are the phone's own, or can't be taken back: nobody else changes them, so the holder must always see them. */
  const check = (user: User) => {
    const { phone, surah, member, signedOut, guest, removed } = user;
    const { verses, prayers, read, mosques } = marksOn(phone);
    const own = [...verses.keys(), ...mosques].filter((mark) => Number.parseInt(mark) === surah);
    const shown = new Set([...own, ...prayers, ...[...read].map((verse) => `read ${verse}`)]);
    const holders = member ? [member] : signedOut ? [signedOut, { marks: guest }] : [{ marks: guest }];
    const isHeld = (mark: string) =>
      holders.some(({ marks, unsure }: Partial<Member> & { marks: Marks }) => !unsure?.has(mark) && isIn(marks, mark));
    expect([...user.shown].filter((mark) => !shown.has(mark) && !removed.has(mark) && isHeld(mark))).toEqual([]);
    user.shown = shown;
    checkForeign(user);
    checkShared(user);
  };

  const checkForeign = ({ phone, member }: User) => {
    if (!member) return;
    const words = phone.bookmarks.flatMap(({ note }) => [...wordsOf(note)]);
    expect(words.filter((word) => !readers.get(word)?.has(member))).toEqual([]);
  };

  /** Starts an app that was killed in the middle of something, and finds out how far it had got. */
  const restart = async (user: User, arrived?: Arrival, isOneUser = false) => {
    const { phone } = user;
    await phone.start();
    const whose = phone.stored('@kestrun_records_of_v1');
    const holder = everybody.find(({ id }) => id === (whose?.account ?? whose?.signedOut));
    const before = user.member ?? user.signedOut;
    const noted = phone.stored('@kestrun_records_at_sign_out_v1');
    const isTaken =
      holder !== before ||
      Boolean(whose?.account && !user.member) ||
      phone.bookmarks.some(
        ({ id, surahNumber, verseNumber }) =>
          surahNumber === user.surah && noted?.ids.includes(id) && user.guest.verses.has(`${surahNumber}:${verseNumber}`),
      ) ||
      (noted?.records.mosqueFavorites ?? []).some((mosque: string) => user.guest.mosques.has(mosque)) ||
      prayersIn(noted?.records.prayerTracking?.weeklyRecords).some((prayer) => user.guest.prayers.has(prayer)) ||
      readIn(noted?.records.readingProgress?.state.highWater.surah).some((verse) => user.guest.read.has(verse));
    if (!whose && user.signedOut && arrived) {
      // The account is gone, and nobody has signed in yet.
      join(user.guest, arrived.marks);
      user.guestWords = [...new Set([...arrived.marks.verses.values()].flatMap((words) => [...words]))];
      Object.assign(user, { signedOut: undefined, isHeir: true });
    } else if (isTaken && holder) {
      if (arrived) arrive(user, holder, arrived, isOneUser);
      else enter(user, holder);
    }
    if (phone.user!.isGuest && user.member) signOut(user);
    tell(`  restarted as ${phone.user!.isGuest ? `guest after ${user.signedOut?.email}` : user.member?.email}`);
  };

  /** Does some work on a phone; now and then the app is killed in the middle of it. */
  const act = async (user: User, work: () => Promise<unknown>) => {
    if (random.below(15) === 0) user.phone.killAfter(random.below(3));
    await work();
    if (user.phone.isDead) await restart(user);
    else user.phone.killAfter(Infinity);
  };
  const marksOf = (user: User) => user.member?.marks ?? user.guest;

  /** Each phone's method, as usual where it is, and whether it notifies. Accounts learn settings from the first phone, a silent one. */
  const callings = new Map(users.map(({ phone }, index) => [phone, { method: undefined as string | undefined, isOn: index > 0 }]));
  const checkCalling = () => {
    for (const [{ items, stored }, { method, isOn }] of callings) {
      expect([items.get('calculation_method'), stored('@kestrun_notification_settings_v2')?.globalEnabled ?? true]).toEqual([method, isOn]);
    }
  };

  /** What a phone says to be backed up is in the account. That the backend has lost an account shows only when it is asked. */
  const checkBackup = async ({ phone, member }: User) => {
    const unsaved = member && !member.isGone && (await phone.act(() => phone.app.findUnsaved()));
    if (!unsaved) return;
    const { prayerTracking, readingProgress } = world.heldBy(member.id);
    if (!unsaved.includes('prayerTracking')) expect(prayersIn(prayerTracking?.weeklyRecords)).toEqual(expect.arrayContaining(prayersOn(phone)));
    const read = readIn(phone.stored('progress-store')?.state.highWater.surah);
    if (!unsaved.includes('readingProgress')) expect(readIn(readingProgress?.state.highWater.surah)).toEqual(expect.arrayContaining(read));
  };

  let words = 0;
  const steps: [chance: number, name: string, step: (user: User) => Promise<unknown>][] = [
    [
      30,
      'write',
      async (user) => {
        const surah = random.below(4) === 0 ? SHARED_SURAH : user.surah;
        const verse = `${surah}:${1 + random.below(5)}`;
        const word = random.below(4) === 0 ? '' : `w${words++}`;
        tell(`  ${verse} "${word}"`);
        if (word) {
          readers.set(word, new Set([user.member, user.signedOut].filter((member) => member !== undefined)));
          if (!user.member) user.guestWords.push(word);
        }
        const number = Number(verse.split(':')[1]);
        const former = user.phone.noteOf(surah, number);
        // In the shared surah every other word is added to what is there.
        const note = surah === SHARED_SURAH && word && former && words % 2 === 0 ? `${former}\n\n${word}` : word;
        const replaced = [...wordsOf(former ?? '')].filter((other) => !wordsOf(note).has(other));
        for (const other of replaced) erased.add(other);
        await act(user, () => user.phone.mark(surah, number, note));
        if (user.phone.noteOf(surah, number) !== note) return;
        if (user.member) for (const other of replaced) historyOf(user, user.member).deleted.add(other);
        const holder = verseHolder(user, verse, former !== undefined) ?? marksOf(user);
        // Words that the account has in this note, though the phone doesn't show them, stay, too.
        const hidden = [...(holder.verses.get(verse) ?? [])].filter((other) => !wordsOf(former ?? '').has(other));
        holder.verses.set(verse, new Set([...hidden, ...wordsOf(note)]));
        user.isUnsent ||= holder !== user.guest;
      },
    ],
    [
      12,
      'remove',
      async (user) => {
        const surah = random.below(4) === 0 ? SHARED_SURAH : user.surah;
        const verse = `${surah}:${1 + random.below(5)}`;
        tell(`  ${verse}`);
        const number = Number(verse.split(':')[1]);
        const holder = verseHolder(user, verse, user.phone.noteOf(surah, number) !== undefined);
        const isSignedOuts = holder !== undefined && holder === user.signedOut?.marks;
        // Nobody removes marks that the account hasn't got yet, or that it alone still has.
        if ((isSignedOuts && user.isUnsent) || user.isCleared) return;
        if (surah === SHARED_SURAH) noteRemoval(user, sharedOn(user).filter(({ verseNumber }) => verseNumber === number));
        await act(user, () => user.phone.remove(surah, number));
        if (user.phone.noteOf(surah, number) !== undefined) return;
        if (user.signedOut?.marks.verses.has(verse)) user.removed.add(verse);
        if (isSignedOuts) return;
        holder?.verses.delete(verse);
        user.member?.deleted.add(verse);
        user.isUnsent ||= holder !== undefined && holder !== user.guest;
      },
    ],
    [
      15,
      'pray',
      async (user) => {
        const { phone } = user;
        const key = random.of(PRAYERS);
        const prayer = `${await phone.act(() => getTodayInTimezone())} ${key}`;
        tell(`  ${prayer}`);
        const isThere = prayersOn(phone).includes(prayer);
        await act(user, () => phone.act(() => phone.app.prayers.markPrayer(key)));
        if (isThere || !prayersOn(phone).includes(prayer)) return;
        marksOf(user).prayers.add(prayer);
        user.isUnsent ||= user.member !== undefined;
      },
    ],
    [
      15,
      'read',
      async (user) => {
        const { phone } = user;
        const [surah, verse] = [2 + random.below(3), 1 + random.below(60)];
        tell(`  ${surah}:${verse}`);
        const isThere = readOn(phone).includes(`${surah}:${verse}`);
        await phone.act(() => phone.app.useProgressStore.getState().updateHighWater(surah, verse, 0, 'surah', verse));
        await act(user, phone.leaveApp);
        if (isThere || !readOn(phone).includes(`${surah}:${verse}`)) return;
        marksOf(user).read.add(`${surah}:${verse}`);
        user.isUnsent ||= user.member !== undefined;
      },
    ],
    [
      15,
      'favour',
      async (user) => {
        const { phone } = user;
        const mosque = `${user.surah}-${random.below(4)}`;
        const isThere = mosquesOn(phone).includes(mosque);
        // What a member has marked isn't taken back by a guest.
        if (isThere && (!marksOf(user).mosques.has(mosque) || user.isCleared)) return;
        tell(`  ${isThere ? 'no longer ' : ''}${mosque}`);
        const change = (list: string[]) => (isThere ? list.filter((other) => other !== mosque) : [...list, mosque]);
        await act(user, () => phone.act(() => phone.app.mosques.mosqueFavorites.update(change)));
        if (isThere === mosquesOn(phone).includes(mosque)) return;
        if (isThere && user.signedOut) user.removed.add(mosque);
        if (isThere) marksOf(user).mosques.delete(mosque);
        else marksOf(user).mosques.add(mosque);
        user.isUnsent ||= user.member !== undefined;
      },
    ],
    [
      10,
      'network',
      async (user) => {
        const state = random.of(['on', 'on', 'on', 'on', 'off', 'mute'] as const);
        user.isOnline = state === 'on';
        user.phone.setNetwork(state);
        tell(`  ${state}`);
      },
    ],
    [5, 'clock', async ({ phone }) => phone.setClock((random.below(4) === 0 ? random.below(2000) * 24 : random.below(21) - 10) * HOUR_MS)],
    [10, 'wait', ({ phone }) => phone.wait(random.below(60) * MINUTE_MS)],
    [
      8,
      'sync',
      async (user) => {
        const { phone } = user;
        if (random.below(4) === 0) phone.killAfter(random.below(8));
        const isDone = await phone.sync();
        if (phone.isDead) return restart(user);
        phone.killAfter(Infinity);
        if (!isDone) return;
        Object.assign(user, { isUnsent: false, isCleared: false });
        checkShared(user, true);
      },
    ],
    [5, 'restart', ({ phone }) => phone.start()],
    [
      4,
      'travel',
      async ({ phone }) => {
        const usual = random.of(USUAL);
        tell(`  ${usual.method}`);
        callings.get(phone)!.method = usual.method;
        await phone.act(() => phone.app.offerMethod(usual, true));
      },
    ],
    [
      4,
      'silence',
      async ({ phone }) => {
        const calling = callings.get(phone)!;
        calling.isOn = !calling.isOn;
        await phone.act(() => phone.app.notifications.update((settings) => ({ ...settings, globalEnabled: calling.isOn })));
      },
    ],
    [
      12,
      'sign',
      async (user) => {
        const { phone } = user;
        const isKilled = user.removed.size === 0 && random.below(4) === 0;
        const isNew = members.length < 4 && random.below(5) === 0;
        const member = random.of(members);
        const email = isNew ? newAddress() : member.email;
        // One user's marks move on to the next account: what the former one never got would be missing there.
        const isOneUser = !user.isUnsent && random.below(2) === 0;
        phone.setOneUser(isOneUser);
        tell(`  ${user.member ? 'out' : `${isNew ? 'up' : 'in'} ${email}`}${isKilled ? ', killed' : ''}`);
        if (isKilled && !isNew) phone.killAfter(random.below(14));
        if (user.member) await (random.below(3) === 0 ? phone.act(() => phone.app.session.expire()) : phone.signOut());
        else {
          const arrived = arrival(user);
          await (isNew ? phone.signUp(email) : phone.signIn(email));
          if (phone.isDead) return restart(user, arrived, isOneUser);
          const { isGuest, id } = phone.user!;
          if (!isGuest) arrive(user, isNew ? addMember(id, email) : member, arrived, isOneUser);
        }
        if (phone.isDead) return restart(user);
        phone.killAfter(Infinity);
      },
    ],
    [
      1,
      'lose an account',
      async () => {
        if (members.length < 3) return;
        const [member] = members.splice(random.below(members.length), 1);
        member!.isGone = true;
        world.loseAccount(member!.email);
        tell(`  ${member!.email}`);
      },
    ],
    [
      3,
      'delete all',
      async (user) => {
        const { phone } = user;
        if (!user.member && (user.isUnsent || !user.isOnline)) return;
        // As the app does: before all is deleted here, a member's account must have it.
        if (user.member && !(await phone.act(phone.app.saveAll))) return expect(user.isOnline && !user.member.isGone).toBe(false);
        if (!user.member) noteRemoval(user);
        if (user.member && random.below(2) === 0) phone.killAfter(random.below(14));
        await phone.act(() => phone.app.clearAppCache());
        user.shown.clear();
        if (!user.member) return void Object.assign(user, { guest: nothing(), guestWords: [], signedOut: undefined, removed: new Set() });
        // The account keeps what was deleted here, and gives it back when its member asks.
        Object.assign(user, { isUnsent: false, isCleared: true });
        if (phone.isDead) await restart(user);
        else phone.killAfter(Infinity);
      },
    ],
    [
      3,
      'empty',
      async (user) => {
        if (user.member || user.isUnsent) return;
        noteRemoval(user);
        await user.phone.act(() => user.phone.app.useBookmarkStore.getState().removeAllBookmarks());
        user.guest.verses.clear();
        user.removed = new Set(user.signedOut?.marks.verses.keys());
      },
    ],
  ];
  const chances = steps.flatMap((step) => Array.from({ length: step[0] }, () => step));

  for (let count = 1; count <= STEPS; count++) {
    const user = random.of(users);
    const [, name, step] = random.of(chances);
    tell(`${count} ${user.phone.name} (${user.member?.email ?? `guest after ${user.signedOut?.email}`}${user.isOnline ? '' : ', offline'}): ${name}`);
    world.pass(random.below(10) * MINUTE_MS);
    await step(user);
    if (user.phone.user!.isGuest && user.member) signOut(user);
    check(user);
    checkCalling();
    await checkBackup(user);
  }

  for (const { phone } of users) phone.setNetwork('on');
  // Twice: what waits on a phone for its member goes to the account when they are back.
  for (const member of [...members, ...members]) {
    for (const user of users) {
      await user.phone.signOut();
      if (user.member) signOut(user);
      user.phone.setOneUser(false);
      const arrived = arrival(user);
      expect(await user.phone.signIn(member.email)).toEqual({ success: true });
      arrive(user, member, arrived, false);
      check(user);
    }
    for (const { phone } of [...users, ...users]) await phone.sync();
    for (const user of users) checkShared(user, true);
  }
  for (const member of members) {
    for (const { phone } of users) {
      await phone.signOut();
      await phone.signIn(member.email);
    }
    for (const { phone } of [...users, ...users]) await phone.sync();
    const found = users.map(({ phone }) => phone.bookmarks.map(({ surahNumber, verseNumber, note }) => `${surahNumber}:${verseNumber} ${[...wordsOf(note)].sort()}`).sort());
    const own = (list: string[]) => list.filter((line) => !line.startsWith(`${SHARED_SURAH}:`) && !member.unsure.has(line.split(' ')[0]!));
    const expected = [...member.marks.verses].map(([verse, noted]) => `${verse} ${[...noted].sort()}`).sort();
    expect(own(found[0]!)).toEqual(own(expected));
    for (const list of found) expect(list).toEqual(found[0]);
    const notes = users.map(({ phone }) => phone.bookmarks.map(({ note }) => note).sort());
    for (const list of notes) expect(list).toEqual(notes[0]);
    for (const { phone } of users) {
      expect(prayersOn(phone)).toEqual([...member.marks.prayers].filter(isRecent).sort());
      expect(readOn(phone)).toEqual([...member.marks.read].sort());
      const sure = (mosques: Iterable<string>) => [...mosques].filter((mosque) => !member.unsure.has(mosque)).sort();
      expect(sure(mosquesOn(phone))).toEqual(sure(member.marks.mosques));
    }
  }
});
