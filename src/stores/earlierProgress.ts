import { storage } from '@/platform/storage';
import { isRecord, parseJson } from '@/utils/json';
import { SURAH_AYETS } from '@/utils/verseIndex';
import { DEFAULT_CURSOR, placeOf, type ReadingCursor } from './readingCursor';
import type { ReadingGoal } from './readingDays';
import { type HighWater, type HighWaterEntry, joinHighWater, NOTHING_READ } from './readingMarks';

interface Progress {
  cursor: ReadingCursor;
  highWater: HighWater;
  goal: ReadingGoal | null;
}

const KEYS = ['@kestrun_quran_state', '@quran_high_water', 'quran-store', '@quran_sure_progress'] as const;

const numberOf = (...values: unknown[]) => values.find((value): value is number => typeof value === 'number' && value > 0);

/** Earlier versions wrote milliseconds or dates. */
const instantOf = (value: unknown) =>
  (typeof value === 'string' || typeof value === 'number' ? new Date(value).getTime() : NaN) || Date.now();

/** What earlier versions of the app kept of the reading, if anything; rejects when that can't be read. */
export async function readEarlierProgress(): Promise<((now: Progress) => Progress) | undefined> {
  const texts = await storage.getMany(KEYS);
  const [oldState, oldMarks, oldSettings, oldSurah] = texts.map((text) => {
    const record = parseJson(text ?? '');
    return isRecord(record) ? record : {};
  });

  const settings = isRecord(oldSettings?.state) ? oldSettings.state : (oldSettings ?? {});
  const isAny = [oldState?.lastRead, settings.lastRead, settings.dailyGoalPages, ...Object.values({ ...oldMarks, ...oldSurah })].some(Boolean);
  if (!isAny) return undefined;

  return ({ cursor, highWater, goal }) => {
    const moveTo = (surah: unknown, verse: unknown, timestamp: unknown) => {
      // Whoever has read since stays where they are.
      if (cursor.globalVerse > 1 && !(Number(timestamp) > cursor.timestamp)) return;
      const verseNumber = numberOf(verse) ?? 1;
      const place = placeOf(numberOf(surah) ?? 1, verseNumber);
      cursor = { ...DEFAULT_CURSOR, ...place, scrollVerseNumber: verseNumber, timestamp: instantOf(timestamp) };
    };

    const lastRead = oldState?.lastRead;
    if (isRecord(lastRead)) {
      moveTo(lastRead.surahNumber ?? lastRead.surahId, lastRead.verseNumber ?? lastRead.ayetNo, lastRead.timestamp);
    }

    const surah: Record<string, HighWaterEntry> = {};
    for (const [number, marks] of Object.entries(oldMarks ?? {})) {
      if (!isRecord(marks)) continue;
      const highestAyet = numberOf(marks.highestAyet) ?? 0;
      const totalAyets = numberOf(marks.totalAyets, SURAH_AYETS[Number(number)]) ?? 0;
      surah[number] = { highestAyet, confirmedAyet: highestAyet, totalAyets, lastReadAt: instantOf(marks.lastReadAt) };
    }

    const settingsRead = settings.lastRead;
    if (isRecord(settingsRead)) moveTo(settingsRead.surahId, settingsRead.ayetNo, settingsRead.timestamp);
    const pages = numberOf(settings.dailyGoalPages);
    if (pages) {
      goal = { type: 'daily', unit: 'pages', targetValue: pages, adaptiveEnabled: false, timezone: 'Europe/Istanbul' };
    }

    const { surahId, ayetNo, lastReadAt } = oldSurah ?? {};
    if (typeof surahId === 'number' && typeof ayetNo === 'number') {
      const place = placeOf(surahId, ayetNo);
      if (place.globalVerse > cursor.globalVerse) cursor = { ...cursor, ...place, timestamp: instantOf(lastReadAt) };
    }
    return { cursor, highWater: joinHighWater({ ...NOTHING_READ, surah }, highWater), goal };
  };
}
