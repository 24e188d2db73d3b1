import { parseMadhab, parseMethod } from '@/constants/calculationMethods';
import { storage } from '@/platform/storage';
import { FIRST_RECORDS } from '@/storage/firstRecords';
import { hasWorked } from '@/utils/hasWorked';
import { syncPrayerPreferences } from './prayerPreferencesSync';

// A calculation method and a madhab are picked by the user, or taken for usual at their place. What was picked goes along
// to their other phones; what is usual belongs to the place, and gives way to what the app learns later.

export interface Choice {
  method?: string;
  madhab?: string;
}
interface KnownChoice extends Choice {
  /** Both are what the app took for usual. */
  isSuggested: boolean;
}

const { method: METHOD_KEY, madhab: MADHAB_KEY, methodIsSuggested: SUGGESTED_KEY } = FIRST_RECORDS;

export async function readChoice(): Promise<KnownChoice> {
  const [method, madhab, suggested] = await Promise.all([METHOD_KEY, MADHAB_KEY, SUGGESTED_KEY].map((key) => storage.getItem(key)));
  return { method: parseMethod(method), madhab: parseMadhab(madhab), isSuggested: suggested === 'true' };
}

/** What an account may know. */
export async function readPicked() {
  const { method = null, madhab = null, isSuggested } = await readChoice();
  return isSuggested ? {} : { calculationMethod: method, madhab };
}

/** Of an offer, what the user hasn't picked here; undefined if that is nothing. */
export function acceptedOf(offered: Choice, known: KnownChoice, isSuggestion: boolean): { choice: Choice; isSuggestion: boolean } | undefined {
  const isNews = (name: keyof Choice) => !isSuggestion || offered[name] !== known[name];
  const accepts = (name: keyof Choice) => offered[name] && isNews(name) && (!known[name] || known.isSuggested);
  const choice = { ...(accepts('method') && { method: offered.method }), ...(accepts('madhab') && { madhab: offered.madhab }) };
  if (!choice.method && !choice.madhab) return undefined;
  return { choice, isSuggestion: isSuggestion && (!known.method || known.isSuggested) };
}

const store = (key: string, value: string) => hasWorked(storage.setItem(key, value));

/** Tells whether it was kept for the next start. */
export async function keepChoice({ method, madhab }: Choice, isSuggestion: boolean): Promise<boolean> {
  await (isSuggestion ? store(SUGGESTED_KEY, 'true') : storage.removeItem(SUGGESTED_KEY).catch(() => undefined));
  const isMethodKept = !method || (await store(METHOD_KEY, method));
  const isMadhabKept = !madhab || (await store(MADHAB_KEY, madhab));
  if (!isSuggestion) void syncPrayerPreferences({ ...(method && { calculationMethod: method }), ...(madhab && { madhab }) });
  return isMethodKept && isMadhabKept;
}
