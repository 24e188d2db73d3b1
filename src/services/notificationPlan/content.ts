import type { NotificationSettingsRecord } from '@/constants/notificationSettings';
import { i18n } from '@/i18n';
import { fetchDailyContent, fetchVersesBatchByVakit } from '@/services/contentApi/client';
import type { VerseBatchEntry } from '@/services/contentApi/records';
import type { Message } from '@/services/notificationMessages';
import type { PrayerTimesDay } from '@/services/prayerTimes';
import { getMealFieldValue, useQuranStore } from '@/stores/quranStore';
import { stripHtmlTags } from '@/utils/htmlUtils';
import { withCommas } from '@/utils/lettering';
import { PRAYER_KEYS } from '@/utils/prayerNames';
import { truncateAtWord } from '@/utils/truncateAtWord';
import { verseKey } from './planWeek';

/** What phones show of a notification's text. */
const LONGEST_BODY = 280;

export interface PlanContent {
  verses: Record<string, string>;
  dailyVerse?: Message;
}

interface ContentWish {
  settings: NotificationSettingsRecord;
  days: readonly PrayerTimesDay[];
  city?: string;
  arePrayersPaused: boolean;
}

/** Brings the texts that the settings ask for, as far as the backend answers. Never rejects. */
export async function fetchPlanContent({ settings, days, city, arePrayersPaused }: ContentWish): Promise<PlanContent> {
  // An adhan names its place; only without one it says a verse.
  const wantsVerses = !city && !arePrayersPaused && settings.globalEnabled;
  const [verses, dailyVerse] = await Promise.all([
    wantsVerses ? fetchVerses(days) : {},
    settings.dailyContentEnabled && settings.globalEnabled ? fetchDailyVerse() : undefined,
  ]);
  return { verses, dailyVerse };
}

async function fetchVerses(days: readonly PrayerTimesDay[]): Promise<Record<string, string>> {
  try {
    const items = days.flatMap(({ date }) => PRAYER_KEYS.map((vakit) => ({ date: date.replace(/-0/g, '-'), vakit })));
    const found = await fetchVersesBatchByVakit(items);
    return Object.fromEntries(
      days.flatMap(({ date }) => PRAYER_KEYS.map((key) => verseKey(date, key))).flatMap((key) => {
        const entry = found[key];
        return entry?.meal ? [[key, formatVerseBody(entry)]] : [];
      }),
    );
  } catch {
    return {};
  }
}

async function fetchDailyVerse(): Promise<Message | undefined> {
  try {
    const { ayet } = await fetchDailyContent();
    if (!ayet) return undefined;
    // Who reads Arabic reads the verse itself.
    const text = getMealFieldValue(ayet, useQuranStore.getState().selectedMeal) || stripHtmlTags(ayet.arapca);
    if (!text) return undefined;
    const source = ayet.sure_adi && ayet.ayet_no ? `\n${withCommas([ayet.sure_adi, i18n.t.digits(ayet.ayet_no)], i18n.language)}` : '';
    return { title: i18n.t('prayerMsg.daily.fallback.0.title'), body: truncateAtWord(text + source, LONGEST_BODY, '...') };
  } catch {
    return undefined;
  }
}

/** The source stays, however long the verse is. */
export function formatVerseBody({ meal, kaynak }: VerseBatchEntry): string {
  const source = kaynak ? `\n${i18n.t.digits(kaynak)}` : '';
  return truncateAtWord(meal, LONGEST_BODY - source.length, '...') + source;
}
