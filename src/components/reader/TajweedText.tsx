import { memo } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { getDefaultArabicColor, getTajweedColor } from '@/constants/tajweedRules';
import { parseTajweedHtml } from '@/utils/htmlUtils';
import { inArabic } from './inArabic';

interface TajweedTextProps {
  /** Shown where the markup holds no letters. */
  text: string;
  tajweedHtml: string;
  isLightMode: boolean;
  style: StyleProp<TextStyle>;
}

/** A verse in the colours of the rules that it comes marked with. */
export const TajweedText = memo(function TajweedText({ text, tajweedHtml, isLightMode, style }: TajweedTextProps) {
  const segments = parseTajweedHtml(tajweedHtml);
  if (segments.length === 0) {
    return (
      <Text {...inArabic} style={style}>
        {text}
      </Text>
    );
  }
  return (
    <Text {...inArabic} style={[style, { color: getDefaultArabicColor(isLightMode) }]}>
      {segments.map((segment, index) => {
        const color = segment.className && getTajweedColor(segment.className, isLightMode);
        return color ? (
          <Text key={index} style={{ color }}>
            {segment.text}
          </Text>
        ) : (
          segment.text
        );
      })}
    </Text>
  );
});
