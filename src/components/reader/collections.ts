import type { Translate } from '@/i18n';
import type { BookmarkCollection } from '@/stores/bookmarkStore';

/** New collections get these looks in turn. */
export const NEW_COLLECTION_STYLES = [
  { color: '#FF6B6B', icon: '📁' },
  { color: '#4ECDC4', icon: '🏷️' },
  { color: '#FFE66D', icon: '💡' },
  { color: '#3B82F6', icon: '🔖' },
  { color: '#A78BFA', icon: '🌟' },
  { color: '#F472B6', icon: '📚' },
] as const;

const DEFAULT_NAMES = ['favorites', 'memorization', 'notes'] as const;

/** What the user calls it; the default ones are translated. */
export function getCollectionDisplayName({ isDefault, name }: BookmarkCollection, t: Translate): string {
  const known = isDefault && DEFAULT_NAMES.find((other) => other === name);
  return known ? t(`collections.${known}`) : name;
}
