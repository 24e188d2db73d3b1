import type { Madhab } from '@/constants/calculationMethods';
import type { Translate } from '@/i18n';
import { joinFacts } from './rtl';

/** By which madhab the afternoon prayer begins, without its name: "Later (Hanafi)". */
export const madhabName = (madhab: Madhab, t: Translate): string => t(madhab === 'shafi' ? 'settings.earlierAfternoon' : 'settings.laterAfternoon');

/** "Asr · Later (Hanafi)" */
export const afternoonName = (madhab: Madhab, t: Translate): string => joinFacts([t('prayers.ikindi'), madhabName(madhab, t)]);
