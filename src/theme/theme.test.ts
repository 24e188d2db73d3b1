import { getCalendarThemeColors, getGlassBackground, getGlowStyle, withAlpha } from './helpers';
import { appleColors, imsakiyeAccents, quranReader, resolve, resolveAll, tajweed, tint } from './tokens';

it.each([
  ['a token', tint.tintPrimary, '#00796B', '#4DB6AC'],
  ['a missing token', undefined, '#000000', '#FFFFFF'],
  ['a list', quranReader.mushafBgGradient, '#000000', '#FFFFFF'],
  ['a number', quranReader.mushafElevation, '#000000', '#FFFFFF'],
])('resolves %s to a colour that can be drawn', (_, token, light, dark) => {
  expect([resolve(token, 'light'), resolve(token, 'dark')]).toEqual([light, dark]);
});

it('writes every hex colour so that an alpha can be appended', () => {
  const groups = [...Object.values(appleColors), quranReader, tajweed, imsakiyeAccents];
  const values = groups.flatMap((group) => Object.values(group)).flatMap(({ light, dark }) => [light, dark].flat());
  const hex = values.filter((value) => String(value).startsWith('#'));
  expect(hex.length).toBeGreaterThan(100);
  expect(hex.filter((value) => !/^#[0-9A-F]{6}$/.test(String(value)))).toEqual([]);
});

it('gathers a whole scheme under names that are unique', () => {
  const dark = resolveAll('dark');
  expect(Object.keys(dark)).toHaveLength(144);
  expect(dark).toMatchObject({
    gold: '#C9A94E',
    readerGradientEnd: '#1E3A5F',
    readerOverlayBg: 'rgba(0, 0, 0, 0.5)',
    tajweedMadd: '#FFB74D',
    mushafElevation: 8,
    splashBackground: '#000000',
  });
  expect(dark).not.toHaveProperty('gradientMid');
  expect(dark).not.toHaveProperty('mushafBgGradient');
});

it.each([
  ['#00796B', '#00796B20'],
  ['00796B', '#00796B20'],
  ['#0A8', '#00AA8820'],
])('appends an alpha to %s', (color, expected) => {
  expect(withAlpha(color, 'medium')).toBe(expected);
});

it('falls back where a look has nothing of its own', () => {
  expect(getGlassBackground(true, 'unknown' as never).bg).toBe('rgba(255, 255, 255, 0.8)');
  expect(getCalendarThemeColors(true)).toMatchObject({ selectedBg: '#1A2F4A', selectedText: '#FFFFFF' });
  expect(getGlowStyle('#FFFFFF', true, 'strong')).toEqual({ boxShadow: '0 0 8px #FFFFFF33' });
});

/** How far a colour stands out from the ground on which it lies, from 1 to 21. */
function contrast(color: string, ground: string): number {
  const channelsOf = (text: string) =>
    text.startsWith('#') ? [1, 3, 5].map((at) => parseInt(text.slice(at, at + 2), 16)) : text.match(/[\d.]+/g)!.map(Number);
  const below = channelsOf(ground);
  const [red, green, blue, alpha = 1] = channelsOf(color);
  const lightOf = (channels: number[]) => {
    const [r, g, b] = channels.map((value) => (value / 255 <= 0.04045 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4));
    return 0.2126 * r! + 0.7152 * g! + 0.0722 * b! + 0.05;
  };
  const lights = [lightOf([red!, green!, blue!].map((value, at) => value * alpha + below[at]! * (1 - alpha))), lightOf(below)];
  return Math.max(...lights) / Math.min(...lights);
}

it.each(['light', 'dark'] as const)('has colours for texts that can be read on every ground: %s', (scheme) => {
  const c = resolveAll(scheme);
  const texts = ['label', 'labelSecondary', 'tintPrimary', 'tintSecondary', 'systemRed', 'systemGreenAccessible'] as const;
  const grounds = ['backgroundGrouped', 'backgroundGroupedSecondary', 'backgroundTertiary'] as const;
  const pairs = texts.flatMap((text) => grounds.map((ground) => ({ text, ground, contrast: contrast(c[text], c[ground]) })));
  expect(pairs.filter((pair) => pair.contrast < 3)).toEqual([]);
});
