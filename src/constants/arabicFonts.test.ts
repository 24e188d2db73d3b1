import { APP_FONTS } from '@/theme/fonts';
import { ARABIC_FONT_FAMILY, getArabicFontFamily } from './arabicFonts';

test('a kept font is found, and one that is unknown gives the first', () => {
  expect(getArabicFontFamily('Amiri')).toBe('Amiri-Regular');
  for (const key of ['Unknown', 'toString', '', undefined]) expect(getArabicFontFamily(key)).toBe('RedovIvuraVivu');
});

test('every font on offer comes with the app', () => {
  for (const family of Object.values(ARABIC_FONT_FAMILY)) expect(APP_FONTS).toHaveProperty(family);
});
