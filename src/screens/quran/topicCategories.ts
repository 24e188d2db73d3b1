// No screen leads here: see "On no screen" in docs/lookup.md.
import { BookIcon, BookmarkIcon, HeartIcon, MosqueIcon, QuranIcon, StarIcon, SunIcon, UserIcon } from '@/components/icons/Icons';
import type { Translate, TranslationKey } from '@/i18n';

/** By the names that the backend sends. */
export const CATEGORY_COLORS: Record<string, { name?: TranslationKey; color: string; Icon: typeof BookIcon }> = {
  Akaid: { name: 'topicsScreen.category_akaid', color: '#8B5CF6', Icon: StarIcon },
  İbadet: { name: 'topicsScreen.category_ibadet', color: '#009688', Icon: MosqueIcon },
  Ahlak: { name: 'topicsScreen.category_ahlak', color: '#10B981', Icon: HeartIcon },
  Kıssalar: { name: 'topicsScreen.category_kissalar', color: '#F59E0B', Icon: BookIcon },
  Toplum: { name: 'topicsScreen.category_toplum', color: '#3B82F6', Icon: UserIcon },
  Tabiat: { name: 'topicsScreen.category_tabiat', color: '#22C55E', Icon: SunIcon },
  Kuran: { name: 'topicsScreen.category_kuran', color: '#C9A94E', Icon: QuranIcon },
};
const OTHER = { color: '#009688', Icon: BookmarkIcon };

export const lookOfCategory = (category: string): (typeof CATEGORY_COLORS)[string] => CATEGORY_COLORS[category] ?? OTHER;

/** A category that the app doesn't know keeps the backend's name. */
export function categoryName(category: string, t: Translate): string {
  const { name } = lookOfCategory(category);
  return name ? t(name) : category;
}

export const getCategoryColor = (category: string) => lookOfCategory(category).color;
