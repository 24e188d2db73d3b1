import { StyleSheet, Text, type TextProps } from 'react-native';
import { useScreenSize } from './screenSize';

interface ScaledTextProps extends TextProps {
  scale: number;
}

/** Letters and lines by one factor. Left to itself, Android 14 enlarges small sizes more than large ones, and so the letters more than their lines. */
export function ScaledText({ scale, style, ...props }: ScaledTextProps) {
  const { fontSize = 14, lineHeight } = StyleSheet.flatten(style) ?? {};
  const size = { fontSize: scale * fontSize, lineHeight: lineHeight && scale * lineHeight };
  return <Text {...props} allowFontScaling={false} style={[style, size]} />;
}

interface LimitedTextProps extends TextProps {
  maxFontSizeMultiplier: number;
}

/** A text that grows with the phone's text size only so far. React Native would limit its letters, but not the height of its lines. */
export function LimitedText({ maxFontSizeMultiplier, ...props }: LimitedTextProps) {
  return <ScaledText scale={Math.min(useScreenSize().fontScale, maxFontSizeMultiplier)} {...props} />;
}
