import { i18n } from '@/i18n';
import type { ShareImageContent } from './types';

export const SHARE_DEFAULT_ACCENT = '#388E3C';
export const SHARE_FALLBACK_GRADIENT = ['#1B5E20', '#2E7D32', '#388E3C'] as const;

/** `color` is "#" and six digits. */
export function hexToRgba(color: string, alpha: number): string {
  const [red, green, blue] = [1, 3, 5].map((start) => parseInt(color.slice(start, start + 2), 16));
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}

/** The first size whose limit the length keeps, with a line height to match; the last size has no limit. */
export function sizeFor(length: number, sizes: readonly number[], limits: readonly number[], lineHeight = 1.55) {
  const index = limits.findIndex((limit) => length <= limit);
  const fontSize = sizes[index < 0 ? limits.length : index]!;
  return { fontSize, lineHeight: Math.round(lineHeight * fontSize) };
}

export const scaledFont = (length: number, sizes: readonly [number, number, number, number]) => sizeFor(length, sizes, [80, 150, 240]);

/** Not by `textTransform`: what draws the picture in a browser would make English capitals in every language. */
export const capitals = (text: string): string => text.toLocaleUpperCase(i18n.language);

export function accentOf({ type, holyDayAccentColor }: ShareImageContent): string {
  return (type === 'holyDay' && holyDayAccentColor) || SHARE_DEFAULT_ACCENT;
}

export function badgeOf({ type, holyDayTypeBadge = '' }: ShareImageContent): string {
  return capitals(type === 'holyDay' ? holyDayTypeBadge : i18n.t(`dailyContent.${type}`));
}

/** A long verse leaves no room for both: then its translation stands alone. */
export const showsTranslationOnly = ({ arabic = '', translation }: ShareImageContent) => arabic.length >= 80 && Boolean(translation);
