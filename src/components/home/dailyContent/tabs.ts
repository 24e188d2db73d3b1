import type { TranslationKey } from '@/i18n';
import { system, tint, type ColorToken } from '@/theme/tokens';
import type { DailyContentPageType } from './texts';

/** The pages in their order; the accent colours what belongs to the page in view. */
export const DAILY_CONTENT_TABS = [
  { key: 'verse', labelKey: 'dailyContent.verse', linkKey: 'dailyContentActions.readInQuran', accent: tint.tintPrimary },
  { key: 'hadith', labelKey: 'dailyContent.hadith', linkKey: 'dailyContentActions.allHadith', accent: tint.tintSecondary },
  { key: 'esma', labelKey: 'dailyContent.esma', linkKey: 'dailyContentActions.allEsma', accent: system.systemPurple },
  { key: 'dua', labelKey: 'dailyContent.dua', linkKey: 'dailyContentActions.allDua', accent: tint.tintPrimary },
] as const satisfies readonly { key: DailyContentPageType; labelKey: TranslationKey; linkKey: TranslationKey; accent: ColorToken }[];
