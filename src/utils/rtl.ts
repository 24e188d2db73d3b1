import { isRTLLanguage, type LanguageCode } from '@/i18n/languages';
import { isLayoutRTL, setNextLayoutDirection } from '@/platform/direction';

/** Whether the two languages are laid out in different directions. */
export function needsRestart(from: LanguageCode, to: LanguageCode): boolean {
  return isRTLLanguage(from) !== isRTLLanguage(to);
}

/** Has the next start lay out in the language's direction; tells whether that differs from the running layout. */
export function applyRTLFlags(language: LanguageCode): boolean {
  const rtl = isRTLLanguage(language);
  setNextLayoutDirection(rtl);
  return rtl !== isLayoutRTL();
}

export function syncRTLOnBoot(language: LanguageCode): void {
  applyRTLFlags(language);
}

/** A verse's translation has nothing to add where the interface is Arabic. */
export function shouldShowMeal(language: LanguageCode): boolean {
  return language !== 'ar';
}

/** Whoever reads Arabic script needs no transliteration. */
export function shouldShowOkunus(language: LanguageCode): boolean {
  return !isRTLLanguage(language);
}

/** A line without letters, such as "1." or "/ 33", would else run from the left in every layout. */
export const withLayout = (line: string): string => (isLayoutRTL() ? `\u200F${line}` : line);

/** A line may break before the dot, never after it: no line ends in one. */
const BETWEEN = ' ·\u00A0';

/** One line of what is known. From the right each fact is kept apart: behind Latin letters "564 verses" would read as "verse 564". */
export function joinFacts(facts: readonly (string | false | undefined)[]): string {
  const known = facts.filter(Boolean);
  return isLayoutRTL() ? `\u200F${known.map((fact) => `\u2068${fact}\u2069`).join(BETWEEN)}` : known.join(BETWEEN);
}
