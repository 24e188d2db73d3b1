import { BookIcon, BookmarkIcon, HeartIcon, MosqueIcon, QuranIcon, StarIcon, SunIcon, UserIcon } from '@/components/icons/Icons';

/** By the texts that the backend sends. */
export const CATEGORY_COLORS: Record<string, { color: string; Icon: typeof BookIcon }> = {
  Akaid: { color: '#8B5CF6', Icon: StarIcon },
  İbadet: { color: '#009688', Icon: MosqueIcon },
  Ahlak: { color: '#10B981', Icon: HeartIcon },
  Kıssalar: { color: '#F59E0B', Icon: BookIcon },
  Toplum: { color: '#3B82F6', Icon: UserIcon },
  Tabiat: { color: '#22C55E', Icon: SunIcon },
  Kuran: { color: '#C9A94E', Icon: QuranIcon },
};
const OTHER = { color: '#009688', Icon: BookmarkIcon };

export const lookOfCategory = (category: string) => CATEGORY_COLORS[category] ?? OTHER;

export const getCategoryColor = (category: string) => lookOfCategory(category).color;
