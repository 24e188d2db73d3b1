import { StyleSheet, Text, type TextProps } from 'react-native';
import { useScreenSize } from './screenSize';

/** Enlarges letters and lines by one factor. Left to itself, Android 14 enlarges small sizes more than large ones, and so the letters more than their lines. */
function scaled(style: TextProps['style'], scale: number): Pick<TextProps, 'style' | 'allowFontScaling'> {
  const { fontSize = 14, lineHeight } = StyleSheet.flatten(style) ?? {};
  return { allowFontScaling: false, style: [style, { fontSize: scale * fontSize, lineHeight: lineHeight && scale * lineHeight }] };
}

/** A text of the caller's own scale, whatever the phone's text size. */
export const ScaledText = ({ scale, style, ...props }: TextProps & { scale: number }) => <Text {...props} {...scaled(style, scale)} />;

interface LimitedTextProps extends TextProps {
  maxFontSizeMultiplier: number;
}

/** A text that grows with the phone's text size only so far. React Native would limit its letters, but not the height of its lines. */
export function LimitedText({ maxFontSizeMultiplier, style, ...props }: LimitedTextProps) {
  return <Text {...props} {...scaled(style, Math.min(useScreenSize().fontScale, maxFontSizeMultiplier))} />;
}
