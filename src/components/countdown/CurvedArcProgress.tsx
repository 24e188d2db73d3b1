import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Ellipse, G, Line, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import { isLayoutRTL } from '@/platform/direction';
import { clamp } from '@/utils/clamp';

interface Point {
  x: number;
  y: number;
}

interface CurvedArcProgressProps {
  /** From 0 to 1. */
  progress: number;
  fillColor: string;
  fillColorEnd?: string;
  trackColor: string;
  /** The sun's glow. */
  indicatorColor: string;
}

const WIDTH = 260;
export const ARC_HEIGHT = 90;
const CURVE: [Point, Point, Point] = [{ x: 18, y: 16 }, { x: 130, y: 88 }, { x: 242, y: 16 }];
const [START, CONTROL, END] = CURVE;
const PATH = `M${START.x} ${START.y}Q${CONTROL.x} ${CONTROL.y} ${END.x} ${END.y}`;
const LENGTH = bezierLength(...CURVE);
const RAYS = [0, 45, 90, 135, 180, 225, 270, 315];
/** Below this the round caps alone would show more than has passed. */
const FIRST_SHOWN = 0.005;

/** A shallow arc that fills as time passes, with a small sun at the end of the fill. */
export function CurvedArcProgress({
  progress,
  fillColor,
  fillColorEnd = fillColor,
  trackColor,
  indicatorColor,
}: CurvedArcProgressProps) {
  // In a browser all drawings share one page, and so their gradients' names.
  const id = useId();
  const passed = clamp(progress, 0, 1);
  const curve = { d: PATH, strokeWidth: 8, strokeLinecap: 'round', fill: 'none' } as const;

  return (
    <View style={styles.container}>
      <Svg width={WIDTH} height={ARC_HEIGHT} viewBox={`0 0 ${WIDTH} ${ARC_HEIGHT}`} style={isLayoutRTL() && styles.fromTheRight}>
        <Defs>
          <LinearGradient id={`${id}arcFillGrad`} x1="0%" y1="0%" x2="100%" y2="0%">
            <Stop offset="0%" stopColor={fillColor} />
            <Stop offset="100%" stopColor={fillColorEnd} />
          </LinearGradient>
          <RadialGradient id={`${id}arcDotGlow`} cx="50%" cy="30%" r="50%">
            <Stop offset="0%" stopColor={indicatorColor} stopOpacity={0.45} />
            <Stop offset="40%" stopColor={indicatorColor} stopOpacity={0.15} />
            <Stop offset="100%" stopColor={indicatorColor} stopOpacity={0} />
          </RadialGradient>
          <RadialGradient id={`${id}sunInnerGlow`} cx="50%" cy="45%" r="50%">
            <Stop offset="0%" stopColor={indicatorColor} />
            <Stop offset="70%" stopColor={indicatorColor} stopOpacity={0.8} />
            <Stop offset="100%" stopColor={fillColor} stopOpacity={0.6} />
          </RadialGradient>
        </Defs>
        <Path {...curve} stroke={trackColor} />
        {passed > FIRST_SHOWN && (
          <>
            <Path
              {...curve}
              stroke={`url(#${id}arcFillGrad)`}
              strokeDasharray={[LENGTH]}
              strokeDashoffset={LENGTH * (1 - passed)}
            />
            <Sun center={pointAt(tAtLength(LENGTH * passed, ...CURVE), ...CURVE)} id={id} />
          </>
        )}
      </Svg>
    </View>
  );
}

function Sun({ center: { x, y }, id }: { center: Point; id: string }) {
  return (
    <>
      <Ellipse cx={x} cy={y + 6} rx={16} ry={20} fill={`url(#${id}arcDotGlow)`} />
      <Circle cx={x} cy={y} r={12} fill="#FFFFFF" />
      <Circle cx={x} cy={y} r={9.5} fill={`url(#${id}sunInnerGlow)`} />
      <Circle cx={x} cy={y} r={4} fill="#FFFFFF" opacity={0.95} />
      <G stroke="#FFFFFF" strokeWidth={1.5} strokeLinecap="round" opacity={0.85}>
        {RAYS.map((angle) => (
          <Line key={angle} x1={x + 6.5} y1={y} x2={x + 9} y2={y} transform={`rotate(${angle} ${x} ${y})`} />
        ))}
      </G>
    </>
  );
}

function pointAt(t: number, start: Point, control: Point, end: Point): Point {
  const along = (axis: keyof Point) =>
    (1 - t) ** 2 * start[axis] + 2 * (1 - t) * t * control[axis] + t ** 2 * end[axis];
  return { x: along('x'), y: along('y') };
}

/** The length of a quadratic curve, measured along straight pieces. */
export function bezierLength(start: Point, control: Point, end: Point, segments = 100): number {
  let length = 0;
  let last = start;
  for (let i = 1; i <= segments; i++) {
    const next = pointAt(i / segments, start, control, end);
    length += Math.hypot(next.x - last.x, next.y - last.y);
    last = next;
  }
  return length;
}

/** The curve's parameter once so much of its length has been walked. */
export function tAtLength(length: number, start: Point, control: Point, end: Point, steps = 200): number {
  let walked = 0;
  let last = start;
  for (let i = 1; i <= steps; i++) {
    const next = pointAt(i / steps, start, control, end);
    walked += Math.hypot(next.x - last.x, next.y - last.y);
    if (walked >= length) return i / steps;
    last = next;
  }
  return 1;
}

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  fromTheRight: { transform: [{ scaleX: -1 }] },
});
