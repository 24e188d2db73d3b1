import Svg, { Circle, Path, Text } from 'react-native-svg';
import { useTranslation } from '@/i18n';
import { readScreenSize } from '@/platform/screenSize';
import { toRadians } from '@/utils/qiblaCalculations';

const { width, height } = readScreenSize();

/** The diameter that all parts of the compass share, for as long as the app runs. */
export const COMPASS_SIZE = Math.min(width * 0.8, height * 0.4);

export interface CompassDialColors {
  dialBg: string;
  dialTick: string;
  dialMajorTick: string;
  dialLetter: string;
  dialNorth: string;
  dialNorthBg: string;
  dialCenterDot: string;
  dialMinorTick: string;
  dialMediumTick: string;
}

const CENTER = 120;
const RIM = 6;

const at = (degrees: number, radius: number) => ({
  x: CENTER + radius * Math.sin(toRadians(degrees)),
  y: CENTER - radius * Math.cos(toRadians(degrees)),
});

/** One path for all ticks of a kind: lines from the rim inwards. */
function ticks(end: number, isOfThisKind: (degrees: number) => boolean): string {
  return Array.from({ length: 180 }, (_, index) => index * 2)
    .filter(isOfThisKind)
    .map((degrees) => {
      const [outer, inner] = [at(degrees, CENTER - RIM), at(degrees, CENTER - end)];
      return `M${outer.x.toFixed(2)} ${outer.y.toFixed(2)}L${inner.x.toFixed(2)} ${inner.y.toFixed(2)}`;
    })
    .join('');
}

const NORTH = ticks(22, (degrees) => degrees === 0);
const CARDINAL = ticks(22, (degrees) => degrees > 0 && degrees % 90 === 0);
const MAJOR = ticks(18, (degrees) => degrees % 30 === 0 && degrees % 90 !== 0);
const MEDIUM = ticks(14, (degrees) => degrees % 10 === 0 && degrees % 30 !== 0);
const MINOR = ticks(10, (degrees) => degrees % 10 !== 0);

const FIGURES = [30, 60, 120, 150, 210, 240, 300, 330].map((degrees) => ({ degrees, ...at(degrees, 92) }));

/** The graduated dial. Whoever shows it turns it as a whole. */
export function CompassDial({ colors }: { colors: CompassDialColors }) {
  const { t } = useTranslation();
  const letter = { fill: colors.dialLetter, fontSize: 14, fontWeight: '600', textAnchor: 'middle' } as const;
  return (
    <Svg width={COMPASS_SIZE} height={COMPASS_SIZE} viewBox="0 0 240 240">
      <Circle cx={CENTER} cy={CENTER} r={116} fill={colors.dialBg} />
      <Path d={MINOR} stroke={colors.dialMinorTick} strokeWidth={0.5} />
      <Path d={MEDIUM} stroke={colors.dialMediumTick} strokeWidth={1} />
      <Path d={MAJOR} stroke={colors.dialMajorTick} strokeWidth={1.5} />
      <Path d={CARDINAL} stroke={colors.dialMajorTick} strokeWidth={2} />
      <Path d={NORTH} stroke={colors.dialNorth} strokeWidth={2} />
      {FIGURES.map(({ degrees, x, y }) => (
        <Text key={degrees} x={x} y={y + 4} fill={colors.dialMediumTick} fontSize={10} fontWeight="500" textAnchor="middle">
          {t.digits(degrees)}
        </Text>
      ))}
      <Circle cx={CENTER} cy={35} r={12} fill={colors.dialNorthBg} />
      <Text x={CENTER} y={39} fill={colors.dialNorth} fontSize={14} fontWeight="700" textAnchor="middle">
        {t('qiblaScreen.compassN')}
      </Text>
      <Text x={204} y={125} {...letter}>
        {t('qiblaScreen.compassE')}
      </Text>
      <Text x={CENTER} y={210} {...letter}>
        {t('qiblaScreen.compassS')}
      </Text>
      <Text x={36} y={125} {...letter}>
        {t('qiblaScreen.compassW')}
      </Text>
      <Circle cx={CENTER} cy={CENTER} r={3} fill={colors.dialCenterDot} />
    </Svg>
  );
}
