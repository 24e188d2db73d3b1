import { StyleSheet, type TextProps } from 'react-native';
import { arabicLines } from '@/platform/direction';
import { ScaledText } from '@/platform/LimitedText';
import { useScreenSize } from '@/platform/screenSize';
import { inArabic } from './inArabic';

/** How much larger the phone's text size makes a verse. It is large already, and takes half of what smaller texts do. */
export const useVerseScale = () => 1 + (useScreenSize().fontScale - 1) / 2;

/** Arabic of the Quran, with room for every sign at any text size. */
export const VerseText = ({ style, ...props }: TextProps) => (
  <ScaledText {...inArabic} scale={useVerseScale()} style={[styles.verse, style]} {...props} />
);

/** In some faces words stand out at the sides, where Android may cut them off. */
const EDGE = 3;

const styles = StyleSheet.create({
  verse: { ...arabicLines, paddingHorizontal: EDGE, marginHorizontal: -EDGE },
});
