import { StyleSheet, type TextProps } from 'react-native';
import { getArabicLineHeight } from '@/constants/arabicFonts';
import { arabicLines } from '@/platform/direction';
import { ScaledText } from '@/platform/LimitedText';
import { useScreenSize } from '@/platform/screenSize';
import { uncutSigns } from '@/utils/lettering';
import { inArabic } from './inArabic';

/** In points: the longest word of the Quran still fits into a line. */
const LARGEST = 57;

/** How much larger the phone's text size makes a verse of this size. It is large already, and takes half of what smaller texts do. */
export function useVerseScale(fontSize: number): number {
  const scale = 1 + (useScreenSize().fontScale - 1) / 2;
  return Math.min(scale, Math.max(1, LARGEST / fontSize));
}

/** Arabic of the Quran, with room for every sign in each face and at any text size. */
export function VerseText({ style, ...props }: TextProps) {
  const { fontFamily, fontSize = 14, lineHeight = 0 } = StyleSheet.flatten(style) ?? {};
  const needed = fontSize * getArabicLineHeight(fontFamily);
  const line = { lineHeight: Math.max(lineHeight, needed) };
  return <ScaledText {...inArabic} scale={useVerseScale(fontSize)} style={[styles.verse, style, line]} {...props} />;
}

const styles = StyleSheet.create({ verse: { ...arabicLines, ...uncutSigns } });
