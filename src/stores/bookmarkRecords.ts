import { isRecord } from '@/utils/json';
import { generateId } from '@/utils/shortId';
import { logEdit, type Noted, type NoteLog } from './noteVersions';

/** A verse has at most one. */
export interface Bookmark extends Noted {
  id: string;
  /** Null where it is filed nowhere. */
  collectionId: string | null;
  surahNumber: number;
  verseNumber: number;
  surahName: string;
  /** Only the beginning of the verse. */
  arabicText: string;
  createdAt: number;
  updatedAt: number;
  /**
   * When its note and its collection were last changed: two phones may each change another of them. Missing in bookmarks
   * of earlier versions, which count as a whole, and whose ids differ from phone to phone.
   */
  notedAt?: number;
  filedAt?: number;
}

export interface BookmarkCollection {
  id: string;
  /** The name itself, or a key of the texts for the default ones. */
  name: string;
  description?: string;
  color: string;
  icon: string;
  sortOrder: number;
  isDefault: boolean;
  createdAt: number;
  updatedAt: number;
}

const ARABIC_LENGTH = 100;

export const DEFAULT_COLLECTIONS = [
  { name: 'favorites', color: '#FFD700', icon: '⭐', sortOrder: 0 },
  { name: 'memorization', color: '#4ECDC4', icon: '📖', sortOrder: 1 },
  { name: 'notes', color: '#3B82F6', icon: '📝', sortOrder: 2 },
] as const;

export const createDefaultCollections = (): BookmarkCollection[] =>
  DEFAULT_COLLECTIONS.map((collection) => ({
    ...collection,
    id: `default_${collection.name}`,
    isDefault: true,
    createdAt: Date.now(),
    updatedAt: Date.now(),
  }));

export const verseKey = (surah: number, verse: number): string => `${surah}:${verse}`;
export const keyOf = ({ surahNumber, verseNumber }: Pick<Bookmark, 'surahNumber' | 'verseNumber'>) =>
  verseKey(surahNumber, verseNumber);

/** No phone's clock gets this far: a later date is damage, and nothing could ever be newer. */
const LATEST = Date.UTC(2200, 0);

/** Milliseconds of a date or of milliseconds; undefined where it is neither. */
export function instantOf(value: unknown): number | undefined {
  const instant = typeof value === 'string' || typeof value === 'number' ? new Date(value).getTime() : NaN;
  return instant < LATEST ? instant : undefined;
}

/** The time of an edit: later than what it replaces, whatever the clock says. */
export const timeAfter = ({ updatedAt }: { updatedAt: number }) => Math.max(Date.now(), updatedAt + 1);

export type BookmarkChanges = Partial<Pick<Bookmark, 'note' | 'collectionId'>>;

export function withChanges(bookmark: Bookmark, changes: BookmarkChanges): Bookmark {
  const updatedAt = timeAfter(bookmark);
  return {
    ...bookmark,
    ...changes,
    updatedAt,
    ...(changes.note !== undefined && { noteLog: logEdit(bookmark, changes.note, updatedAt) }),
    ...(bookmark.notedAt !== undefined && {
      notedAt: changes.note === undefined ? bookmark.notedAt : updatedAt,
      filedAt: changes.collectionId === undefined ? bookmark.filedAt : updatedAt,
    }),
  };
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

const toNoteLog = (log: object): NoteLog =>
  Object.fromEntries(Object.entries(log).filter(([, at]) => typeof at === 'number' && at < LATEST));

/** A bookmark out of whatever was stored or sent; undefined where it names no verse. */
export function toBookmark(record: unknown): Bookmark | undefined {
  if (!isRecord(record)) return undefined;
  const surahNumber = Number(record.surahNumber);
  const verseNumber = Number(record.verseNumber);
  if (!(surahNumber > 0 && verseNumber > 0)) return undefined;
  const createdAt = instantOf(record.createdAt);
  const notedAt = instantOf(record.notedAt);
  const filedAt = instantOf(record.filedAt);
  return {
    id: textOf(record.id) || generateId(),
    collectionId: textOf(record.collectionId) || null,
    surahNumber,
    verseNumber,
    surahName: textOf(record.surahName),
    arabicText: textOf(record.arabicText).slice(0, ARABIC_LENGTH),
    note: textOf(record.note),
    ...(isRecord(record.noteLog) && { noteLog: toNoteLog(record.noteLog) }),
    createdAt: createdAt ?? Date.now(),
    // A version without a time never takes the place of another.
    updatedAt: instantOf(record.updatedAt) ?? createdAt ?? 0,
    ...(notedAt !== undefined && filedAt !== undefined && { notedAt, filedAt }),
  };
}

export function toCollection(record: unknown): BookmarkCollection | undefined {
  if (!isRecord(record) || !textOf(record.id)) return undefined;
  const createdAt = instantOf(record.createdAt);
  return {
    id: textOf(record.id),
    name: textOf(record.name),
    ...(textOf(record.description) && { description: textOf(record.description) }),
    color: textOf(record.color),
    icon: textOf(record.icon),
    sortOrder: Number(record.sortOrder) || 0,
    isDefault: record.isDefault === true,
    createdAt: createdAt ?? Date.now(),
    updatedAt: instantOf(record.updatedAt) ?? createdAt ?? 0,
  };
}

/** The valid ones of a list, whatever else is in it. */
export const listOf = <T>(value: unknown, toItem: (item: unknown) => T | undefined): T[] =>
  Array.isArray(value) ? value.map(toItem).filter((item) => item !== undefined) : [];
