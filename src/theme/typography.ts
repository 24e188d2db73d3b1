import type { TextStyle } from 'react-native';

// Quran text runs right to left whatever the direction of the screen around it.
const quran = { fontFamily: 'RedovIvuraVivu', writingDirection: 'rtl' } as const;

export const typography = {
  h1: { fontSize: 64, fontWeight: '200', letterSpacing: -2, lineHeight: 72 },
  h2: { fontSize: 48, fontWeight: '200', letterSpacing: -1, lineHeight: 56 },
  h3: { fontSize: 32, fontWeight: '300', letterSpacing: 0, lineHeight: 40 },
  h4: { fontSize: 24, fontWeight: '500', letterSpacing: 0.3, lineHeight: 32 },
  h5: { fontSize: 20, fontWeight: '600', letterSpacing: 0.3, lineHeight: 28 },
  bodyLarge: { fontSize: 18, fontWeight: '400', lineHeight: 26 },
  body: { fontSize: 16, fontWeight: '400', lineHeight: 24 },
  bodySmall: { fontSize: 14, fontWeight: '400', lineHeight: 20 },
  label: { fontSize: 13, fontWeight: '500', lineHeight: 18 },
  labelSmall: { fontSize: 12, fontWeight: '500', lineHeight: 16 },
  caption: { fontSize: 11, fontWeight: '600', letterSpacing: 1.5, lineHeight: 14, textTransform: 'uppercase' },
  captionSmall: { fontSize: 10, fontWeight: '500', lineHeight: 12 },
  sectionHeader: { fontSize: 13, fontWeight: '400', letterSpacing: 0.2, lineHeight: 18, textTransform: 'uppercase' },
  prayerTime: { fontSize: 32, fontWeight: '300', fontVariant: ['tabular-nums'] },
  countdown: { fontSize: 26, fontWeight: '300', letterSpacing: 1 },
  arabic: { fontSize: 22, lineHeight: 38, ...quran },
  arabicLarge: { fontSize: 28, lineHeight: 48, ...quran },
} satisfies Record<string, TextStyle>;
