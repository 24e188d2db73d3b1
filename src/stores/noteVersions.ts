import { fingerprint } from '@/utils/fingerprint';

// Two versions of a note are joined paragraph by paragraph: one that a version lacks was either deleted there or never
// got there, and its log tells which (`backend/README.md`).

/** When each paragraph was last written or deleted, by its fingerprint; and by its id, when a twin went into the note. */
export type NoteLog = Readonly<Record<string, number>>;

export interface Noted {
  note: string;
  /** Missing until the note is first written, and where an earlier version of the app wrote it last. */
  noteLog?: NoteLog;
}

const BREAK = '\n\n';
const paragraphsOf = (note: string) => note.split(BREAK).filter(Boolean);
const lackedBy = (note: string, other: string) => paragraphsOf(other).filter((paragraph) => !paragraphsOf(note).includes(paragraph));

/** The log after an edit. */
export function logEdit({ note: former, noteLog }: Noted, note: string, at: number): NoteLog {
  const changed = [...lackedBy(former, note), ...lackedBy(note, former)];
  return { ...noteLog, ...Object.fromEntries(changed.map((paragraph) => [fingerprint(paragraph), at])) };
}

const newsFor = ({ noteLog: known = {} }: Noted, { noteLog = {} }: Noted) =>
  Object.entries(noteLog).filter(([key, at]) => at > (known[key] ?? 0));

/** Whether the other version has an edit that this one hasn't heard of. */
export const lacksEditOf = (version: Noted, other: Noted): boolean => newsFor(version, other).length > 0;

/** What is in both once, and what is in one unless the other has deleted it since. */
export function joinNotes(first: Noted, second: Noted): Required<Noted> {
  const timeIn = ({ noteLog }: Noted, paragraph: string) => noteLog?.[fingerprint(paragraph)] ?? 0;
  const deleted = lackedBy(second.note, first.note).filter((paragraph) => timeIn(second, paragraph) > timeIn(first, paragraph));
  const added = lackedBy(first.note, second.note).filter((paragraph) => timeIn(second, paragraph) >= timeIn(first, paragraph));
  return {
    note: [...paragraphsOf(first.note).filter((paragraph) => !deleted.includes(paragraph)), ...added].join(BREAK),
    noteLog: { ...first.noteLog, ...Object.fromEntries(newsFor(first, second)) },
  };
}

/** What somebody has made of a note, and what came into it from another phone while they wrote. */
export const withArrived = (written: string, begunWith: string, now: string): string =>
  [written, ...lackedBy(`${begunWith}${BREAK}${written}`, now)].filter(Boolean).join(BREAK);
