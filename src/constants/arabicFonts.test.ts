import { loadVerses, openFace } from '@/platform/doubles/shaper';
import { APP_FONTS } from '@/theme/fonts';
import { ARABIC_FONT_FAMILY, getArabicFontFamily, getArabicLineHeight } from './arabicFonts';

test('a kept font is found, and one that is unknown gives the first', () => {
  expect(getArabicFontFamily('Amiri')).toBe('Amiri-Regular');
  for (const key of ['Unknown', 'toString', '', undefined]) expect(getArabicFontFamily(key)).toBe('RedovIvuraVivu');
});

test('every font on offer comes with the app', () => {
  for (const family of Object.values(ARABIC_FONT_FAMILY)) expect(APP_FONTS).toHaveProperty(family);
});

const middle = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

test.each([
  ['RedovIvuraVivu', 'noto-naskh-arabic/500Medium/NotoNaskhArabic_500Medium'],
  ['Amiri-Regular', 'amiri/400Regular/Amiri_400Regular'],
  ['ScheherazadeNew-Regular', 'scheherazade-new/400Regular/ScheherazadeNew_400Regular'],
  ['NotoSansArabic-Regular', 'noto-sans-arabic/400Regular/NotoSansArabic_400Regular'],
])('in %s a sign to pause stands no nearer to the line above than to its own word', async (family, file) => {
  const draw = await openFace(file);
  const { plain } = await loadVerses();
  const words = [...new Set(plain.flatMap((verse) => verse.split(' ')))];
  const depth = middle(words.map((word) => Math.max(...draw(word).map(({ bottom }) => -bottom))));
  const signs = words.flatMap((word) => {
    const own = draw(word.replace(/[\u06D6-\u06DA]/, ''));
    // Glyphs come from left to right, so the word's last sign comes first.
    const [sign] = draw(word).length > own.length ? draw(word) : [];
    if (!sign) return [];
    const below = own.filter(({ left, right }) => left < sign.right && right > sign.left);
    return below.length > 0 ? { toWord: sign.bottom - Math.max(...below.map(({ top }) => top)), top: sign.top } : [];
  });
  expect(signs.length).toBeGreaterThan(1000);
  const toLineAbove = getArabicLineHeight(family) - depth - middle(signs.map(({ top }) => top));
  expect(toLineAbove).toBeGreaterThan(middle(signs.map(({ toWord }) => toWord)) - 0.05);
});
