import { type Phone, startWorld } from '@/platform/doubles/phones';

// What one phone resets or deletes while the others of its account go on.

const MINUTE_MS = 60_000;
const DAY_MS = 24 * 60 * MINUTE_MS;
const PRAYERS = ['imsak', 'ogle', 'ikindi', 'aksam', 'yatsi'] as const;

const world = startWorld();
let count = 0;

/** Two phones of one member. */
async function twoPhones(): Promise<[Phone, Phone]> {
  const email = `ayse-${++count}@example.org`;
  const phone = world.createPhone(`phone ${count}`);
  const tablet = world.createPhone(`tablet ${count}`);
  await phone.start();
  await tablet.start();
  await phone.signUp(email);
  await tablet.signIn(email);
  return [phone, tablet];
}

const syncAll = async (...phones: Phone[]) => {
  for (const phone of phones) await phone.act(() => phone.app.session.actions.syncPreferences());
};

/** So many verses, from the beginning of surah 2 on or from where the last visit ended. */
const read = async (phone: Phone, verses: number) => {
  await phone.act(() => {
    const { todayLog, updateTodayLog, calculateStreak, setCursor, confirmRead, highWater } = phone.app.useProgressStore.getState();
    const began = (highWater.surah[2]?.highestAyet ?? 0) + 1;
    const last = began + verses - 1;
    setCursor({ surahId: 2, verseNumber: last });
    confirmRead(2, last, 'surah', began);
    updateTodayLog({ versesRead: todayLog().versesRead + verses });
    calculateStreak();
  });
  await phone.leaveApp();
};
const pray = async (phone: Phone) => {
  for (const key of PRAYERS) await phone.act(() => phone.app.prayers.markPrayer(key));
};
const tap = (phone: Phone, times: number) =>
  phone.act(() => {
    for (let taps = 0; taps < times; taps++) phone.app.tasbih.incrementCount();
    return phone.app.tasbih.endSession();
  });

const readingStreak = ({ app }: Phone) => {
  app.useProgressStore.getState().calculateStreak();
  return app.useProgressStore.getState().currentStreak;
};
const prayerStreak = (phone: Phone) => phone.stored('@prayer_tracking_v2')?.streak ?? 0;
const counted = (phone: Phone) => phone.app.tasbih.store.getState().today.totalCount;

/** Five days of reading and praying. */
async function fiveDays(phone: Phone) {
  for (let day = 0; day < 5; day++) {
    await read(phone, 10);
    await pray(phone);
    world.pass(DAY_MS);
  }
}

const shownOn = (phone: Phone) => ({
  reading: readingStreak(phone),
  prayers: prayerStreak(phone),
  taps: counted(phone),
  read: phone.app.useProgressStore.getState().highWater.surah[2]?.ranges,
});

it('"Reset Everything" resets the streak on all phones, though one has read on before it heard of it', async () => {
  const [phone, tablet] = await twoPhones();
  await fiveDays(phone);
  await syncAll(phone, tablet);
  await phone.act(() => phone.app.useProgressStore.getState().resetProgress('everything'));
  await phone.leaveApp();
  await read(tablet, 1);
  for (const verses of [1, 2]) {
    await syncAll(phone, tablet, phone);
    const expected = { reading: 1, prayers: 5, read: [[51, 50 + verses]] };
    expect([shownOn(phone), shownOn(tablet)]).toMatchObject([expected, expected]);
    await read(phone, 1);
  }
});

it.each(['a guest', 'a member'])('"Reset Everything" reaches the backend, though %s was offline', async (who) => {
  const phone = world.createPhone(`phone of ${who}`);
  await phone.start();
  if (who === 'a member') await phone.signUp('reset@example.org');
  const placesIn = async () => Object.keys((await phone.act(phone.app.exportData)).records.readingProgress ?? {});
  await read(phone, 5);
  await phone.wait(6000);
  expect(await placesIn()).toEqual(['2']);
  phone.setNetwork('off');
  await phone.act(() => phone.app.useProgressStore.getState().resetProgress('everything'));
  await phone.act(phone.app.deletePositions);
  phone.setNetwork('on');
  expect(await placesIn()).toEqual([]);
});

it.each([1, 2, 3])('three phones that read, reset and lose the network in turn end with what nobody has reset (walk %i)', async (walk) => {
  let state = walk;
  const below = (limit: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % limit;
  };
  const phones = ['phone', 'tablet', 'old phone'].map((name) => world.createPhone(`${name} of walk ${walk}`));
  for (const phone of phones) await phone.start();
  const email = `walk-${walk}@example.org`;
  await phones[0]!.signUp(email);
  for (const phone of phones.slice(1)) await phone.signIn(email);
  const versesOn = ({ app }: Phone) =>
    (app.useProgressStore.getState().highWater.surah[2]?.ranges ?? []).flatMap(([first, last]) =>
      Array.from({ length: last - first + 1 }, (_, index) => first + index),
    );

  const kept = new Set<number>();
  for (let step = 1; step <= 80; step++) {
    const phone = phones[below(3)]!;
    const { confirmRead, resetProgress } = phone.app.useProgressStore.getState();
    const choice = below(10);
    world.pass(below(5) * MINUTE_MS);
    if (choice < 5) {
      // Each verse once, and mostly none beside another.
      const verse = (step * 37) % 286;
      kept.add(verse);
      await phone.act(() => confirmRead(2, verse, 'surah', verse));
      await phone.leaveApp();
    } else if (choice === 5) {
      for (const verse of versesOn(phone)) kept.delete(verse);
      await phone.act(() => resetProgress('everything'));
      await phone.leaveApp();
    } else if (choice < 8) {
      await syncAll(phone);
    } else {
      phone.setNetwork((['on', 'off', 'mute', 'on'] as const)[below(4)]!);
    }
  }
  for (const phone of phones) phone.setNetwork('on');
  await syncAll(...phones, ...phones, ...phones);
  const expected = [...kept].sort((a, b) => a - b);
  expect(phones.map(versesOn)).toEqual([expected, expected, expected]);
});

it('after "Delete All" on one phone only what the other marks from then on comes by itself, and all when somebody asks', async () => {
  const [phone, tablet] = await twoPhones();
  await fiveDays(phone);
  await tap(phone, 9);
  await syncAll(phone, tablet);
  await phone.act(() => phone.app.clearAppCache());
  await read(tablet, 1);
  await pray(tablet);
  await tap(tablet, 1);
  await tablet.wait(10 * MINUTE_MS);
  await phone.returnToApp();
  expect(shownOn(phone)).toEqual({ reading: 1, prayers: 1, taps: 1, read: [[51, 51]] });
  const all = { reading: 6, prayers: 6, taps: 10, read: [[1, 51]] };
  expect(shownOn(tablet)).toEqual(all);
  await syncAll(phone, tablet);
  expect([shownOn(phone), shownOn(tablet)]).toEqual([all, all]);
});

it('counts that were reset stay so, and each phone’s taps since are added', async () => {
  const [phone, tablet] = await twoPhones();
  await tap(phone, 9);
  await syncAll(phone, tablet);
  await phone.act(() => phone.app.tasbih.resetAllCounts());
  await tap(phone, 2);
  await tap(tablet, 1);
  await syncAll(phone, tablet, phone);
  expect([counted(phone), counted(tablet)]).toEqual([3, 3]);
});

const favour = (phone: Phone, ...mosques: string[]) => phone.act(() => phone.app.mosques.mosqueFavorites.update(() => mosques));

it.each<[string, (phone: Phone, tablet: Phone) => Promise<unknown>]>([
  [
    'keep their favourites in different orders',
    async (phone, tablet) => {
      await favour(phone, 'a', 'b');
      await favour(tablet, 'b', 'c', 'a');
    },
  ],
  [
    'have counted on different days',
    async (phone, tablet) => {
      await tap(tablet, 5);
      await syncAll(phone, tablet, phone);
      world.pass(DAY_MS);
      await tap(phone, 2);
      await favour(tablet, 'a');
    },
  ],
  [
    'have reset what was read',
    async (phone, tablet) => {
      await read(phone, 3);
      await syncAll(phone, tablet);
      for (const one of [phone, tablet]) await one.act(() => one.app.useProgressStore.getState().resetProgress('everything'));
    },
  ],
])('two phones that are open at once come to rest, though they %s', async (_, use) => {
  const phones = await twoPhones();
  await use(...phones);
  const passMinutes = async (minutes: number) => {
    for (let halves = 0; halves < minutes * 60; halves++) for (const one of phones) await one.wait(500);
  };
  await passMinutes(0.1);
  await syncAll(phones[1]);
  await passMinutes(8);
  const asked = phones.map(({ requests }) => requests.length);
  await passMinutes(4);
  expect(phones.map(({ requests }) => requests.length)).toEqual(asked);
});
