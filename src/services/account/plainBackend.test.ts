import { type Phone, startWorld } from '@/platform/doubles/phones';
import { createPlainBackend } from '@/platform/doubles/plainBackend';

const world = startWorld();
const HOUR_MS = 3_600_000;
const UPLOAD = 'POST /auth/migrate-guest-data';

/** A phone with two notes, and a backend that gives an account nothing back. */
async function scene() {
  const backend = createPlainBackend();
  const phone = world.createPhone('phone', backend.answer);
  await phone.start();
  await phone.mark(2, 255, 'one');
  await phone.mark(3, 8, 'two');
  await phone.wait(6000);
  const notes = () => phone.bookmarks.map(({ note }) => note).sort();
  const uploads = () => backend.requests.filter(({ name }) => name === UPLOAD).length;
  return { backend, phone, notes, uploads };
}

it('a guest’s notes stay as they are marked and removed, over restarts', async () => {
  const { backend, phone, notes } = await scene();
  expect(backend.bookmarks.map(({ note }) => note).sort()).toEqual(['one', 'two']);
  await phone.start();
  await phone.mark(1, 1, 'new');
  await phone.remove(3, 8);
  await phone.wait(6000);
  for (let starts = 0; starts < 2; starts++) await phone.start();
  expect([notes(), backend.bookmarks.length]).toEqual([['new', 'one'], 2]);
  await phone.act(() => phone.app.clearAppCache());
  await phone.start();
  expect([notes(), backend.bookmarks]).toEqual([[], []]);
});

it('a removed note stays removed, wherever the app’s end cuts a later deletion of everything short', async () => {
  for (let writes = 0; writes < 8; writes++) {
    const { phone, notes } = await scene();
    phone.setNetwork('off');
    await phone.remove(3, 8);
    await phone.leaveApp();
    phone.killAfter(writes);
    await phone.act(() => phone.app.clearAppCache());
    phone.setNetwork('on');
    await phone.start();
    expect(notes()).not.toContain('two');
  }
});

it('a member’s only copy is never taken for a backup, and stays through a sign-out', async () => {
  const { backend, phone, notes } = await scene();
  await phone.signUp('ayse@example.org');
  await phone.act(() => phone.app.prayers.markPrayer('imsak'));
  // By `saveAll` "Delete All" makes sure that the account can give everything back.
  expect(await phone.act(() => phone.app.saveAll())).toBe(false);
  expect(await phone.act(() => phone.app.findUnsaved())).toEqual(expect.arrayContaining(['bookmarks', 'prayerTracking', 'notificationSettings']));
  await phone.signOut();
  await phone.start();
  await phone.signIn('ayse@example.org');
  await phone.wait(6000);
  expect([notes(), backend.bookmarks.length]).toEqual([['one', 'two'], 2]);
  expect(phone.stored('@prayer_tracking_v2')).toMatchObject({ weeklyRecords: [{ prayers: { imsak: true } }] });
});

it('what a member has deleted for good doesn’t come back, and is nobody else’s', async () => {
  const { backend, phone, notes } = await scene();
  await phone.signUp('ayse@example.org');
  await phone.act(() => phone.app.prayers.markPrayer('imsak'));
  await phone.sync();
  await phone.act(() => phone.app.clearAppCache());
  await phone.mark(1, 1, 'new');
  await phone.sync();
  await phone.start();
  expect([notes(), backend.bookmarks.length]).toEqual([['new'], 1]);
  expect((await phone.act(() => phone.app.prayers.prayerTrackingRecord.read()))!.weeklyRecords).toEqual([]);
  await phone.signOut();
  await phone.signUp('fatma@example.org');
  expect(notes()).toEqual([]);
});

it('the notes of a deleted account are gone from the backend', async () => {
  const { backend, phone } = await scene();
  await phone.signUp('ayse@example.org');
  await phone.sync();
  phone.setNetwork('off');
  await phone.act(() => phone.app.session.actions.deleteAccount().catch(() => undefined));
  expect([phone.user!.isGuest, phone.bookmarks.length]).toEqual([false, 2]);
  phone.setNetwork('on');
  await phone.act(() => phone.app.session.actions.deleteAccount());
  await phone.wait(10_000);
  expect([phone.user!.isGuest, backend.bookmarks]).toEqual([true, []]);
});

it('a return to the app sends nothing unless something has changed', async () => {
  const { phone, uploads } = await scene();
  await phone.signUp('ayse@example.org');
  await phone.sync();
  const before = uploads();
  for (let returns = 0; returns < 3; returns++) {
    world.pass(HOUR_MS);
    await phone.returnToApp();
  }
  expect(uploads()).toBe(before);
  await phone.act(() => phone.app.prayers.markPrayer('imsak'));
  await phone.wait(6000);
  expect(uploads()).toBe(before + 1);
});

it('two phones keep their marks when the backend begins to give records back', async () => {
  let isPlain = true;
  const phones = ['old phone', 'tablet'].map((name) =>
    world.createPhone(name, async (request, env) =>
      isPlain && request.url.endsWith('/migrate-guest-data') ? Response.json({ success: true, data: {} }) : world.backend(request, env),
    ),
  );
  const [phone, tablet] = phones as [Phone, Phone];
  for (const one of phones) await one.start();
  await phone.signUp('zehra@example.org');
  await tablet.signIn('zehra@example.org');
  await phone.act(() => phone.app.prayers.markPrayer('imsak'));
  await tablet.act(() => tablet.app.prayers.markPrayer('ogle'));
  for (const one of phones) await one.sync();
  isPlain = false;
  for (const one of [...phones, ...phones]) await one.sync();
  const both = { weeklyRecords: [{ prayers: { imsak: true, ogle: true } }] };
  expect(phones.map((one) => one.stored('@prayer_tracking_v2'))).toMatchObject([both, both]);
});

it('a backend that resets no progress holds up neither a sign-out nor the end of an account', async () => {
  const backend = createPlainBackend();
  const phone = world.createPhone('phone', async (request) =>
    request.url.endsWith('/progress/reset') ? Response.json({ success: false }, { status: 404 }) : backend.answer(request),
  );
  await phone.start();
  await phone.signUp('ayse@example.org');
  await phone.signOut();
  await phone.signIn('ayse@example.org');
  await phone.mark(2, 255, 'one');
  expect(await phone.sync()).toBe(true);
  expect(backend.bookmarks).toMatchObject([{ note: 'one' }]);
  await phone.act(() => phone.app.session.actions.deleteAccount());
  expect([phone.user!.isGuest, backend.bookmarks]).toEqual([true, []]);
});
