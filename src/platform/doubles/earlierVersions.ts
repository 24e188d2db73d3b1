import { isoDate } from '@/utils/isoDate';
import { DAY_MS } from '@/utils/wallClock';

// Phones on which earlier versions of the app have been in use until now: what they hold when this one is installed
// over them.

/** Noon in Istanbul, on a Tuesday. */
export const INSTALLED_AT = Date.parse('2026-03-10T12:00:00+03:00');

export const TIMES = { imsak: '05:53', gunes: '07:17', ogle: '13:19', ikindi: '16:36', aksam: '19:12', yatsi: '20:31' };

/** What a backend says of the week that begins at `instant`. */
export const timesFrom = (instant: number) => ({
  location: { city: 'Fatih', country: 'Türkiye', timezone: 'Europe/Istanbul' },
  prayerTimes: Array.from({ length: 7 }, (_, index) => ({ date: isoDate(instant + index * DAY_MS), hijriDate: '20 Ramazan 1447', times: TIMES })),
});

/** Earlier versions let the phone make up the notifications' ids, and some look like an instant, or like a number without end. */
export const plannedUnderRandomIds = () =>
  Array.from({ length: 35 }, (_, index) => {
    const prayer = (['ogle', 'ikindi', 'aksam', 'yatsi', 'imsak'] as const)[index % 5]!;
    const day = Math.floor(index / 5) + (prayer === 'imsak' ? 1 : 0);
    const second = ['1234', '9e81', 'a07c'][index % 3];
    return {
      id: `4123af${String(index).padStart(2, '0')}-${second}-4c1d-8a5e-5b1f0c9d7e21`,
      title: 'Ezan Vakti',
      body: 'Fatih',
      data: { type: 'prayer_time', prayer },
      channelId: 'prayer-times-v3',
      sound: 'adhan.mp3',
      at: Date.parse(`${isoDate(INSTALLED_AT + day * DAY_MS)}T${TIMES[prayer]}:00+03:00`),
    };
  });

const textsOf = (records: Record<string, unknown>): Record<string, string> =>
  Object.fromEntries(Object.entries(records).map(([key, value]) => [key, typeof value === 'string' ? value : JSON.stringify(value)]));

const member = { id: 'member-7', email: 'ayse@example.com', displayName: 'Ayşe', isGuest: false, createdAt: '2024-03-01T08:00:00.000Z', provider: 'email' };
const place = { latitude: 41.01, longitude: 28.95, city: 'Fatih', country: 'Türkiye', timezone: 'Europe/Istanbul' };
const allPrayed = { imsak: true, ogle: true, ikindi: true, aksam: true, yatsi: true };
const counted = (date: string, count: number) => ({
  date,
  totalCount: count,
  rounds: 1,
  timeSpentSeconds: 60,
  zikirs: { subhanallah: count, elhamdulillah: 0, allahuekber: 0 },
});

/** A member of two years, who had the app open yesterday. */
export const memberOfYears = {
  records: textsOf({
    '@onboarding_done': 'true',
    '@kestrun_selected_language': 'tr',
    calculation_method: 'diyanet',
    madhab: 'hanafi',
    '@location_settings_v1': { location: place, source: 'manual' },
    '@cache_prayer_coord_41.01_28.95_diyanet_hanafi_d7_2026-03-09': {
      data: timesFrom(INSTALLED_AT - DAY_MS),
      cachedAt: INSTALLED_AT - 1.2 * DAY_MS,
      expiresAt: INSTALLED_AT - 0.2 * DAY_MS,
      version: 1,
    },
    '@kestrun_notification_settings_v2': {
      prayers: [{ id: 'imsak', enabled: false }],
      selectedSound: 'medine',
      selectedSoundPerPrayer: { default: 'medine', aksam: 'makkah', yatsi: 'fajr_hasan' },
      specialDaysEnabled: false,
      fridayNotificationsEnabled: false,
    },
    '@prayer_tracking_v2': {
      today: { ...allPrayed, ogle: false, ikindi: false, aksam: false, yatsi: false },
      streak: 40,
      lastCompletedDate: '2026-03-09',
      weeklyRecords: [{ date: '2026-03-09', prayers: allPrayed, allCompleted: true }],
    },
    '@tasbih_data_v2': { today: counted('2026-03-10', 33), history: [counted('2026-03-09', 99)], soundEnabled: false, autoAdvance: true },
    '@kestrun_orucum_state': { active: true, wasRamadan: true, days: [{ day: 1, status: 'completed', date: '2026-02-19' }] },
    '@mosque_favorites': ['m2'],
    'quran-store': { state: { arabicFontSize: 32, selectedMeal: 'elmalili', selectedReciter: 'unknown_reciter' }, version: 2 },
    'bookmark-store': {
      state: {
        collections: [{ id: 'c1', name: 'Dualar', color: '#FF6B6B', icon: '🌙', sortOrder: 3, isDefault: false, createdAt: 1, updatedAt: 1 }],
        bookmarks: [{ id: 'b1', collectionId: 'c1', surahNumber: 2, verseNumber: 255, surahName: 'Bakara', arabicText: '', note: 'Her gece', createdAt: 1, updatedAt: 1 }],
        _migrationVersion: 1,
      },
      version: 0,
    },
    'progress-store': {
      state: {
        cursor: { globalVerse: 2200, surahId: 18, verseNumber: 60, juzNumber: 15, pageNumber: 300, entryContext: 'surah', timestamp: INSTALLED_AT - DAY_MS },
        highWater: { surah: { 18: { highestAyet: 60, confirmedAyet: 60, totalAyets: 110, lastReadAt: 1, startAyet: 1 } }, juz: {}, page: {} },
      },
      version: 0,
    },
    // Further on than the place in `progress-store`, but of two years ago.
    '@quran_sure_progress': { surahId: 114, ayetNo: 3, lastReadAt: '2024-04-01T08:00:00.000Z' },
    '@kestrun_user_profile': member,
    '@device_id': member.id,
    '@kestrun_guest_uuid': '5d1c8a52-0c2f-4a55-9a3e-52f1f2f0c111',
  }),
  secrets: { kestrun_auth_token: 'token', kestrun_refresh_token: 'refresh' },
};

/** Records in the oldest layouts that the app still reads. */
export const earliestLayouts = {
  records: textsOf({
    '@onboarding_done': 'true',
    '@kestrun_selected_language': 'tr',
    '@location_settings_v1': { location: place, source: 'manual' },
    '@kestrun_notification_settings_v2': { prayers: [{ id: 'imsak', enabled: true }], kandilNotificationsEnabled: false },
    '@kestrun_selected_sound': 'medine',
    '@kestrun_prayer_sound_settings': { yatsi: 'makkah' },
    '@kestrun_women_mode': 'true',
    '@kestrun_quran_state': {
      lastRead: { surahNumber: 19, verseNumber: 30, timestamp: INSTALLED_AT - 9 * DAY_MS },
      bookmarks: [{ surahNumber: 2, verseNumber: 286, surahName: 'Bakara', note: 'Ezber', createdAt: 5 }],
    },
    '@bookmark_verses': [{ surahId: 3, ayetNo: 8 }],
    '@quran_high_water': { 2: { highestAyet: 143, totalAyets: 286 } },
    '@kestrun_user_profile': member,
    '@device_id': member.id,
    kestrun_auth_token: 'token',
  }),
  secrets: { kestrun_refresh_token: 'refresh' },
};
