import { type CursorMode, type EntryContext, useProgressStore } from '@/stores/progressStore';
import { getGlobalVerseNumber, PAGE_BOUNDARIES, SURAH_COUNT } from '@/utils/verseIndex';
import { MINUTE_MS } from '@/utils/wallClock';
import type { VersePlace, VisibleVerse } from './types';

/** From the lowest verse that was seen of a surah to the furthest. */
export interface SeenSpan {
  began: number;
  furthest: number;
}

export function widenSpan(spans: Map<number, SeenSpan>, surah: number, verse: number): void {
  const span = spans.get(surah);
  spans.set(surah, {
    began: Math.min(verse, span?.began ?? verse),
    furthest: Math.max(verse, span?.furthest ?? verse),
  });
}

const isLastOfPage = (verse: number, page: number) => PAGE_BOUNDARIES[page - 1]?.[1] === verse;

/**
 * What is read between the opening of a reader and its end. Nothing is written before `save`,
 * which may come several times: each adds what is new to the reading progress and to today's log.
 */
export function createReadingVisit(entryContext: EntryContext) {
  const first: { current: VisibleVerse | null } = { current: null };
  const spans = new Map<number, SeenSpan>();
  const verses = new Set<number>();
  /** Those read to their last verse. */
  const pages = new Set<number>();
  const logged = { verses: 0, pages: 0, minutes: 0, sessions: 0 };
  let isNew = false;
  let readMs = 0;
  let since: number | null = Date.now();

  const updateLog = () => {
    const { todayLog, updateTodayLog, calculateStreak } = useProgressStore.getState();
    const minutes = Math.floor((readMs + (since === null ? 0 : Date.now() - since)) / MINUTE_MS);
    const now = { verses: verses.size, pages: pages.size, minutes, sessions: 1 };
    const log = todayLog();
    updateTodayLog({
      versesRead: log.versesRead + now.verses - logged.verses,
      pagesRead: log.pagesRead + now.pages - logged.pages,
      minutesRead: log.minutesRead + now.minutes - logged.minutes,
      readingMinutes: log.readingMinutes + now.minutes - logged.minutes,
      sessionsCount: log.sessionsCount + now.sessions - logged.sessions,
    });
    Object.assign(logged, now);
    calculateStreak();
  };

  return {
    /** Where reading stands. */
    first,

    /** Before anything was seen, the verse asked for is where reading stands: recitation begins there. */
    openAt(verse: VisibleVerse | undefined): void {
      first.current ??= verse ?? null;
    },

    report(surah: number, verse: number, { sayfa, cuz }: VersePlace, isFirst = true): void {
      isNew = true;
      if (isFirst) first.current = { sure_id: surah, ayet_no: verse, sayfa: sayfa || 0, cuz: cuz || 0 };
      widenSpan(spans, surah, verse);
      const globalVerse = getGlobalVerseNumber(surah, verse);
      verses.add(globalVerse);
      if (isLastOfPage(globalVerse, sayfa)) pages.add(sayfa);
    },

    /** No time passes while the app is out of sight. */
    pause(): void {
      if (since !== null) readMs += Date.now() - since;
      since = null;
    },
    resume(): void {
      since ??= Date.now();
    },

    save(mode: CursorMode): void {
      const verse = first.current;
      if (!verse || verses.size === 0 || verse.sure_id < 1 || verse.sure_id > SURAH_COUNT || verse.ayet_no < 1) return;
      // A reader that lies below another one must not move the cursor back.
      if (isNew) {
        isNew = false;
        const { setCursor, confirmRead } = useProgressStore.getState();
        setCursor({
          surahId: verse.sure_id,
          verseNumber: verse.ayet_no,
          pageNumber: verse.sayfa,
          juzNumber: verse.cuz,
          entryContext,
          mode,
        });
        for (const [surah, { began, furthest }] of spans) confirmRead(surah, furthest, entryContext, began);
      }
      updateLog();
    },
  };
}
export type ReadingVisit = ReturnType<typeof createReadingVisit>;
