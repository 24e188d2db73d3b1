import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { isLayoutRTL } from '@/platform/direction';
import { LimitedText } from '@/platform/LimitedText';
import { pad } from '@/utils/countdown';
import { RollingDigit, type RollingDigitProps } from './RollingDigit';
import { TickingSeconds } from './tickingSeconds';

interface CountdownDigitsProps {
  hours: number;
  minutes: number;
  seconds: number;
  /** Takes the seconds from `TickingSeconds`, not from `seconds`. */
  isTicking?: boolean;
  fontSize?: number;
  lineHeight?: number;
  letterSpacing?: number;
  labelColor: string;
  separatorColor: string;
}

/** The time left, read from left to right in every language. */
export function CountdownDigits({
  hours,
  minutes,
  seconds,
  isTicking = false,
  fontSize = 56,
  lineHeight = 64,
  labelColor,
  separatorColor,
}: CountdownDigitsProps) {
  const digits = { fontSize, lineHeight, color: labelColor };
  const colon = { fontSize, lineHeight, color: separatorColor };
  return (
    <View style={[styles.row, isLayoutRTL() && styles.reversed, { height: lineHeight }]}>
      <Pair value={hours} {...digits} />
      <Colon {...colon} />
      <Pair value={minutes} {...digits} />
      <Colon {...colon} />
      {isTicking ? <TickingPair {...digits} /> : <Pair value={seconds} {...digits} />}
    </View>
  );
}

type CellLook = Pick<RollingDigitProps, 'fontSize' | 'lineHeight' | 'color'>;

function Pair({ value, ...look }: { value: number } & CellLook) {
  const { t } = useTranslation();
  const [tens = '', units = ''] = t.digits(pad(value));
  return (
    <>
      <RollingDigit value={tens} {...look} />
      <RollingDigit value={units} {...look} />
    </>
  );
}

const TickingPair = (look: CellLook) => <Pair value={use(TickingSeconds)} {...look} />;

function Colon(look: CellLook) {
  return (
    <LimitedText maxFontSizeMultiplier={1} style={[styles.colon, look]}>
      :
    </LimitedText>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', overflow: 'hidden' },
  reversed: { flexDirection: 'row-reverse' },
  colon: { fontWeight: '300', marginHorizontal: 1, includeFontPadding: false },
});
