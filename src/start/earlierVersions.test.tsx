import { act, render, screen } from '@testing-library/react-native';
import App from '@/App';
import { earliestLayouts, INSTALLED_AT, memberOfYears, plannedUnderRandomIds, timesFrom } from '@/platform/doubles/earlierVersions';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { phone } from '@/platform/doubles/notifications';
import { clearSecureStore, secureStore } from '@/platform/doubles/secureStore';
import { storage } from '@/platform/storage';
import { readOwnRecords } from '@/services/account/accountBackup/kinds';
import { readTokens } from '@/services/account/sessionTokens';
import { hasLostAdhan } from '@/services/notificationPlan/lostAdhans';
import { womenModeRecord } from '@/services/womenMode';
import { replaceRecords } from '@/storage/replacing';
import { useBookmarkStore } from '@/stores/bookmarkStore';
import { useProgressStore, versesRead } from '@/stores/progressStore';
import { useQuranStore } from '@/stores/quranStore';
import { DAY_MS } from '@/utils/wallClock';

jest.mock('@/platform/splash', () => ({ holdSplash: () => {}, hideSplash: () => {} }));

const STORES = ['progress-store', 'bookmark-store', 'quran-store'];

const settle = async () => {
  for (let part = 0; part < 5; part++) await act(() => jest.advanceTimersByTimeAsync(600));
};

async function installOver({ records, secrets }: { records: Record<string, string>; secrets: Record<string, string> }) {
  await storage.removeMany(await storage.getAllKeys());
  clearSecureStore();
  await replaceRecords(STORES, () => Object.entries(records));
  for (const [key, secret] of Object.entries(secrets)) await secureStore.setItem(key, secret);
  phone.permission = 'granted';
  phone.pending = new Map(plannedUnderRandomIds().map((planned) => [planned.id, planned]));
  const { unmount } = await render(<App />);
  await settle();
  return unmount;
}

const pendingOf = (type: string) => [...phone.pending.values()].filter(({ data }) => data.type === type);
const adhans = () => Object.fromEntries(pendingOf('prayer_time').map(({ data, sound }) => [data.prayer, sound]));
const notes = () => useBookmarkStore.getState().bookmarks.map(({ surahNumber, verseNumber, note }) => `${surahNumber}:${verseNumber} ${note}`);

/** All adhans, once each, and none that an earlier version had planned. */
function expectAdhans(count: number) {
  expect(pendingOf('prayer_time')).toHaveLength(count);
  expect(plannedUnderRandomIds().filter(({ id }) => phone.pending.has(id))).toEqual([]);
  expect(hasLostAdhan.getState()).toBe(false);
}

async function expectSignedIn() {
  expect(await readTokens()).toEqual({ token: 'token', refreshToken: 'refresh' });
  expect(JSON.parse((await storage.getItem('@kestrun_user_profile'))!)).toMatchObject({ displayName: 'Ayşe', isGuest: false });
}

beforeEach(() => jest.useFakeTimers({ now: INSTALLED_AT }));

it('goes on where a member has left an earlier version, also without a network', async () => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('offline'));
  const unmount = await installOver(memberOfYears);
  expect(screen.getByRole('button', { name: /^Öğle, 13:19/ })).toBeOnTheScreen();
  expect(screen.getByText('40 gün')).toBeOnTheScreen();

  const { '@prayer_tracking_v2': prayers, '@tasbih_data_v2': tasbih, '@kestrun_orucum_state': fasts, '@mosque_favorites': mosques } = memberOfYears.records;
  expect(await readOwnRecords()).toMatchObject({
    prayerTracking: JSON.parse(prayers!),
    tasbihData: JSON.parse(tasbih!),
    fastingState: JSON.parse(fasts!),
    mosqueFavorites: JSON.parse(mosques!),
  });
  expect(notes()).toEqual(['2:255 Her gece']);
  expect(useProgressStore.getState().getContinueTarget()).toMatchObject({ surahId: 18, verseNumber: 60 });
  // The stored reciter is no longer in the catalogue.
  expect(useQuranStore.getState()).toMatchObject({ arabicFontSize: 32, selectedMeal: 'elmalili', selectedReciter: useQuranStore.getInitialState().selectedReciter });

  expectAdhans(24);
  expect(adhans()).toEqual({ ogle: 'medine.mp3', ikindi: 'medine.mp3', aksam: 'ezan_makkah.mp3', yatsi: 'adhan.mp3' });
  expect(pendingOf('friday')).toEqual([]);
  await expectSignedIn();
  await unmount();
});

it('takes over the earliest layouts', async () => {
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address) => {
    const { pathname, searchParams } = new URL(String(address));
    if (!pathname.endsWith('/prayer-times')) throw new Error('offline');
    const data = timesFrom(Date.parse(searchParams.get('date') ?? '') || Date.now());
    return { ok: true, json: async () => ({ success: true, data }) } as Response;
  });
  const unmount = await installOver(earliestLayouts);
  expect(notes()).toEqual(['2:286 Ezber', '3:8 ']);
  const { getContinueTarget, highWater } = useProgressStore.getState();
  expect(getContinueTarget()).toMatchObject({ surahId: 19, verseNumber: 30 });
  expect(versesRead(highWater.surah[2])).toBe(143);
  await expectSignedIn();

  // Women's mode was on, without a date: its days count from this start.
  expect(await womenModeRecord.read()).toMatchObject({ isActive: true, autoDeactivate: true });
  expectAdhans(0);
  await act(() => {
    leaveApp();
    jest.setSystemTime(INSTALLED_AT + 8 * DAY_MS);
    returnToApp();
  });
  await settle();
  expect(await womenModeRecord.read()).toMatchObject({ isActive: false });
  expect(adhans()).toEqual({ imsak: 'medine.mp3', ogle: 'medine.mp3', ikindi: 'medine.mp3', aksam: 'medine.mp3', yatsi: 'ezan_makkah.mp3' });
  await unmount();
});
