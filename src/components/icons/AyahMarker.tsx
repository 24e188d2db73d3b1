import { StyleSheet, Text, View } from 'react-native';
import { Circle, Polygon } from 'react-native-svg';
import { toArabicNumeral } from '@/utils/arabicNumerals';

import { Drawing } from './drawing';

type Props = {
  size?: number;
  number?: number;
  color?: string;
  numberColor?: string;
  bgColor?: string;
};

// Drawn by hand, not computed: the two lowest tips stand closer together than the others.
const star =
  '50,6 58.5,27.5 80,13 72.5,37 94,42 73,53 87,75 63.5,66 58,90 50,68 42,90 36.5,66 13,75 27,53 6,42 27.5,37 20,13 41.5,27.5';

function fontScale(number: number) {
  if (number < 10) return 0.4;
  return number < 100 ? 0.35 : 0.3;
}

/** The star that ends a verse, with the verse's number in it. */
export function AyahMarker({
  size = 36,
  number,
  color = '#C9A94E',
  numberColor,
  bgColor = 'transparent',
}: Props) {
  return (
    <View style={[styles.marker, { width: size, height: size }]}>
      <Drawing size={size} grid={100} style={StyleSheet.absoluteFill}>
        <Circle cx={50} cy={50} r={44} fill={bgColor} />
        <Polygon points={star} stroke={color} strokeWidth={1.8} strokeLinejoin="round" />
        <Circle cx={50} cy={50} r={30} stroke={color} strokeWidth={1} strokeOpacity={0.5} />
      </Drawing>
      <Text
        allowFontScaling={false}
        style={[styles.number, { color: numberColor || color, fontSize: size * fontScale(number ?? 0) }]}
      >
        {toArabicNumeral(number ?? '')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  marker: { alignItems: 'center', justifyContent: 'center' },
  number: { fontWeight: '600', includeFontPadding: false, textAlign: 'center' },
});
