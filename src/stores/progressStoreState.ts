import { NO_RUN } from '@/utils/dayRuns';
import { isRecord } from '@/utils/json';
import { likeDefaults } from '@/utils/likeDefaults';
import { resolveGlobalVerse } from '@/utils/verseIndex';
import { type CursorMode, DEFAULT_CURSOR } from './readingCursor';
import { type DailyReadingLog, DEFAULT_STREAK, logOf, type ReadingGoal } from './readingDays';
import { NOTHING_READ, restoreHighWater } from './readingMarks';

export interface SurahPosition {
  lastVerse: number;
  lastPage: number;
  juzNumber: number;
  mode: CursorMode;
  audioPositionMs: number;
  timestamp: number;
}

export interface LastPositions {
  surah: { surahId: number; verseNumber: number; timestamp: number } | null;
  juz: { juzNumber: number; surahId: number; verseNumber: number; timestamp: number } | null;
  page: { pageNumber: number; timestamp: number } | null;
}

export interface ReadingPin {
  id: string;
  surahId: number;
  verseNumber: number;
  globalVerse: number;
  label?: string;
  color?: string;
  isAuto?: boolean;
  createdAt: number;
  updatedAt: number;
}

export interface ReadingSession {
  id: string;
  startedAt: number;
  durationSecs: number;
  versesRead: number;
  pagesRead: number;
  fromGlobalVerse: number;
  toGlobalVerse: number;
  endedAt?: number;
}

/** What a reader begins with, and all that is kept of them. */
export const NO_PROGRESS = {
  cursor: DEFAULT_CURSOR,
  /** What was read, apart for each kind of reader. */
  highWater: NOTHING_READ,
  pins: [] as readonly ReadingPin[],
  /** Follows the cursor. */
  autoPin: null as ReadingPin | null,
  surahPositions: {} as Readonly<Record<number, SurahPosition>>,
  activeSession: null as ReadingSession | null,
  sessionHistory: [] as readonly ReadingSession[],
  /** Where each kind of reader was last. */
  lastPositions: { surah: null, juz: null, page: null } as LastPositions,
  goal: null as ReadingGoal | null,
  dailyLogs: [] as readonly DailyReadingLog[],
  streakConfig: DEFAULT_STREAK,
  currentStreak: 0,
  longRun: NO_RUN,
  bestStreak: 0,
  _migrationVersion: 0,
  _isMigrated: false,
};
export type ProgressStoreState = typeof NO_PROGRESS;

const recordOr = <T extends object | null>(stored: unknown, fallback: T): T => (isRecord(stored) ? (stored as T) : fallback);
/** A stored record that lacks the number on which all its users count is left out. */
const hasNumber = (stored: unknown, name: string) => isRecord(stored) && Number.isFinite(stored[name]);
const recordsIn = <T>(stored: unknown): T[] => (Array.isArray(stored) ? stored.filter(isRecord) : []) as T[];

/** What a stored state means, of whatever age. */
export function restoreProgress(stored: Record<string, unknown>): ProgressStoreState {
  const positions = recordOr<Record<string, SurahPosition>>(stored.surahPositions, {});
  const last = recordOr<Record<string, unknown>>(stored.lastPositions, {});
  // Earlier versions estimated its page.
  const cursor = likeDefaults(DEFAULT_CURSOR, stored.cursor);
  return {
    ...likeDefaults({ currentStreak: 0, bestStreak: 0, _migrationVersion: 0, _isMigrated: false }, stored),
    longRun: likeDefaults(NO_RUN, stored.longRun),
    cursor: { ...cursor, pageNumber: resolveGlobalVerse(cursor.globalVerse).pageNumber },
    highWater: restoreHighWater(stored.highWater),
    pins: recordsIn<ReadingPin>(stored.pins).filter((pin) => hasNumber(pin, 'globalVerse')),
    autoPin: hasNumber(stored.autoPin, 'globalVerse') ? (stored.autoPin as ReadingPin) : null,
    surahPositions: Object.fromEntries(Object.entries(positions).filter(([, position]) => isRecord(position))),
    activeSession: recordOr<ReadingSession | null>(stored.activeSession, null),
    sessionHistory: recordsIn<ReadingSession>(stored.sessionHistory),
    lastPositions: { surah: recordOr(last.surah, null), juz: recordOr(last.juz, null), page: recordOr(last.page, null) },
    goal: hasNumber(stored.goal, 'targetValue') ? (stored.goal as ReadingGoal) : null,
    dailyLogs: recordsIn<DailyReadingLog>(stored.dailyLogs)
      .filter(({ date }) => typeof date === 'string')
      .map((log) => likeDefaults(logOf([], log.date), log)),
    streakConfig: likeDefaults(DEFAULT_STREAK, stored.streakConfig),
  };
}
