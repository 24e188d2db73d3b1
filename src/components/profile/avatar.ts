import { type ColorScheme, resolve, system, tint } from '@/theme/tokens';

export const AVATAR_COLOR_TOKENS = [
  tint.tintPrimary,
  system.systemBlue,
  system.systemPurple,
  system.systemRed,
  system.systemOrange,
  system.systemGreen,
];

/** The colour of the initials and that of the disc behind them. An index that names no colour gives the first. */
export function avatarColors(index: number | undefined, scheme: ColorScheme) {
  const color = resolve(AVATAR_COLOR_TOKENS[index ?? 0] ?? tint.tintPrimary, scheme);
  return { color, backgroundColor: `${color}14` };
}

/** The first letters of the first two words. */
export function getInitials(name = ''): string {
  const letters = name.split(' ').map((word) => Array.from(word)[0] ?? '');
  return Array.from(letters.join('').toUpperCase()).slice(0, 2).join('') || '?';
}
