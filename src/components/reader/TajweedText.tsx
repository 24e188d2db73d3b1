import { memo } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { getDefaultArabicColor, getTajweedColor } from '@/constants/tajweedRules';
import { TextPieces } from '@/platform/TextPieces';
import { parseTajweedHtml } from '@/utils/htmlUtils';
import { VerseText } from './VerseText';

interface TajweedTextProps {
  /** Shown where the markup holds no letters. */
  text: string;
  tajweedHtml: string;
  isLightMode: boolean;
  style: StyleProp<TextStyle>;
}

/** The letters of each rule in its colour. */
export const tajweedPieces = (tajweedHtml: string, isLightMode: boolean) =>
  parseTajweedHtml(tajweedHtml).map(({ text, className }) => {
    const color = className && getTajweedColor(className, isLightMode);
    return { text, style: color ? { color } : undefined };
  });

/** A verse in the colours of the rules that it comes marked with. */
export const TajweedText = memo(function TajweedText({ text, tajweedHtml, isLightMode, style }: TajweedTextProps) {
  const pieces = tajweedPieces(tajweedHtml, isLightMode);
  if (pieces.length === 0) return <VerseText style={style}>{text}</VerseText>;
  return (
    // Screen readers get the plain text, without the joining signs that `TextPieces` adds.
    <VerseText aria-label={text} style={[style, { color: getDefaultArabicColor(isLightMode) }]}>
      <TextPieces pieces={pieces} />
    </VerseText>
  );
});
