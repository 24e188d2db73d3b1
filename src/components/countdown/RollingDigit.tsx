import { StyleSheet } from 'react-native';
import { LimitedText } from '@/platform/LimitedText';
import { Replay } from '@/platform/Replay';

export interface RollingDigitProps {
  value: string;
  fontSize: number;
  lineHeight: number;
  color: string;
}

const OUT_MS = 150;
const IN_MS = 200;
const TURN = OUT_MS / (OUT_MS + IN_MS);
const ROLL = [
  { at: 0, opacity: 1, translateY: 0 },
  { at: TURN, opacity: 0, translateY: -8 },
  { at: TURN, opacity: 0, translateY: 8 },
  { at: 1, opacity: 1, translateY: 0 },
];

/** One figure, which leaves at the top and comes in from below when it changes. */
export function RollingDigit({ value, fontSize, lineHeight, color }: RollingDigitProps) {
  return (
    <Replay on={value} keyframes={ROLL} duration={OUT_MS + IN_MS}>
      <LimitedText maxFontSizeMultiplier={1} style={[styles.digit, { fontSize, lineHeight, color }]}>
        {value}
      </LimitedText>
    </Replay>
  );
}

const styles = StyleSheet.create({
  digit: { fontWeight: '300', fontVariant: ['tabular-nums'], textAlign: 'center', includeFontPadding: false },
});
