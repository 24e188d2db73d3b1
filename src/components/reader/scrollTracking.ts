import type { ContentVerse } from '@/services/contentApi';
import { type EntryContext, useProgressStore } from '@/stores/progressStore';
import { type SeenSpan, widenSpan } from './readingVisit';

const REST_MS = 1500;

/** Follows the verses in view: once reading rests, the position is kept and what was seen counts as read. */
export function createScrollTracking(entryContext: EntryContext) {
  const seen = new Map<number, SeenSpan>();
  let topmost: ContentVerse | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const save = ({ sure_id, ayet_no, sayfa, cuz }: ContentVerse) => {
    const { setCursor, updateHighWater } = useProgressStore.getState();
    setCursor({ surahId: sure_id, verseNumber: ayet_no, pageNumber: sayfa || 0, juzNumber: cuz || 0, entryContext, mode: 'manual' });
    for (const [surah, { began, furthest }] of seen) updateHighWater(surah, furthest, 0, entryContext, began);
  };

  /** Takes them from top to bottom. A save that waits is made even when the list closes. */
  return (verses: readonly ContentVerse[]): void => {
    const [first] = verses;
    if (!first) return;
    for (const { sure_id, ayet_no } of verses) widenSpan(seen, sure_id, ayet_no);
    if (first.sure_id === topmost?.sure_id && first.ayet_no === topmost.ayet_no) return;
    topmost = first;
    clearTimeout(timer);
    timer = setTimeout(() => save(first), REST_MS);
  };
}

/** Who moves the list: the program, as at the start, or the user. */
export function createScrollDriver() {
  let isDriven = true;
  return {
    isDriven: () => isDriven,
    drive() {
      isDriven = true;
    },
    handOver() {
      isDriven = false;
    },
  };
}
