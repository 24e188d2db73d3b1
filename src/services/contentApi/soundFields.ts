import { isRecord } from '@/utils/json';

/** What the backend's fields hold, where that isn't text. A record's own fields are looked through as well. */
const KINDS: Partial<Record<string, 'number' | 'boolean' | 'record'>> = {
  id: 'number',
  number: 'number',
  sure_id: 'number',
  ayet_no: 'number',
  cuz: 'number',
  sayfa: 'number',
  hizb: 'number',
  rub: 'number',
  secde: 'boolean',
  secde_type: 'number',
  ses: 'record',
  source: 'record',
  ayet_sayisi: 'number',
  nuzul_sirasi: 'number',
  startSurah: 'number',
  startVerse: 'number',
  endSurah: 'number',
  endVerse: 'number',
  pozisyon: 'number',
  sira: 'number',
  ayet_baslangic: 'number',
  ayet_bitis: 'number',
};

function isSound(name: string, value: unknown): boolean {
  // One commentary, or several by their source.
  if (name === 'tefsir' && isRecord(value)) return hasSoundFields(value);
  const kind = KINDS[name] ?? 'string';
  return kind === 'record' ? isRecord(value) && hasSoundFields(value) : typeof value === kind;
}

/** Whether each field holds what it should. Any may be missing. */
const hasSoundFields = (record: Record<string, unknown>) =>
  Object.entries(record).every(([name, value]) => value === null || value === undefined || isSound(name, value));

/** A record of empty fields is nothing to read. */
export const saysSomething = (record: object) => Object.values(record).some((value) => value !== undefined && typeof value !== 'object');

export const isSoundItem = (item: unknown): item is Record<string, unknown> => isRecord(item) && hasSoundFields(item) && saysSomething(item);

/** The record without its damaged fields: what is drawn as a text must be one, or its screen breaks. */
export function withSoundFields<T extends object>(record: T): T {
  const fields = Object.entries(record);
  const sound = fields.filter(([name, value]) => isSound(name, value));
  return sound.length === fields.length ? record : (Object.fromEntries(sound) as T);
}
