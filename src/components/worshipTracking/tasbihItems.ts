import { type TasbihWidgetData, useTasbihWidgetData } from '@/contexts/TasbihContext';
import type { Translate } from '@/i18n';
import type { ResolvedColors } from '@/theme/tokens';

const PHRASES = [
  { key: 'subhanallah', name: 'worshipTracking.subhanallah', color: 'tintPrimary' },
  { key: 'elhamdulillah', name: 'worshipTracking.alhamdulillah', color: 'tintSecondary' },
  { key: 'allahuekber', name: 'worshipTracking.allahuakbar', color: 'systemPurple' },
] as const satisfies { key: keyof TasbihWidgetData; name: string; color: keyof ResolvedColors }[];

/** The day's phrases as the cards show them; a complete set is green. */
export function useTasbihItems(c: ResolvedColors, t: Translate) {
  const data = useTasbihWidgetData();
  const current = PHRASES.reduce((sum, { key }) => sum + data[key].current, 0);
  const target = PHRASES.reduce((sum, { key }) => sum + data[key].target, 0);
  const isComplete = PHRASES.every(({ key }) => data[key].current >= data[key].target);
  const items = PHRASES.map(({ key, name, color }) => ({
    key,
    name: t(name),
    ...data[key],
    fraction: data[key].current / data[key].target,
    color: c[color],
    ringColor: isComplete ? c.systemGreen : c[color],
  }));
  const label = t(isComplete ? 'worshipTracking.tasbihCompletedAccessibility' : 'worshipTracking.tasbihAccessibility', { current, target });
  return { items, current, target, isComplete, label, totalColor: isComplete ? c.systemGreenAccessible : c.label };
}
