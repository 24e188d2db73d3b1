import { i18n, type Translate, type TranslationKey } from '@/i18n';
import { clamp } from './clamp';
import { haversineDistance, toRadians } from './distance';
import { magneticFieldAt } from './magneticField';
import { hourNow } from './wallClock';

export { haversineDistance, toRadians };

export const KAABA_LAT = 21.422487;
export const KAABA_LON = 39.826206;
/** Istanbul. */
export const DEFAULT_LAT = 41.0082;
export const DEFAULT_LON = 28.9784;

/** Degrees from the Qibla: below the first the phone faces it, and so on. */
export const ALIGN_EXACT = 3;
export const ALIGN_NEAR = 10;
export const ALIGN_MEDIUM = 45;

export interface TurnGuidance {
  direction: 'aligned' | 'left' | 'right';
  /** Degrees still to turn. */
  angle: number;
}

/** The filtered heading, and the direction vector that the next reading goes on from. */
export interface FilteredHeading {
  angle: number;
  sin: number;
  cos: number;
}

export type InterferenceLevel = 'none' | 'mild' | 'severe';

export interface InterferenceResult {
  level: InterferenceLevel;
  /** Of the measured field to the expected one. */
  ratio: number;
}

export interface HeadingAccuracy {
  level: 'unknown' | 'high' | 'medium' | 'low';
  /** How far the heading may be off; 999 while unknown. */
  degrees: number;
}

export interface DirectionMessage {
  text: string;
  icon: 'check' | 'smallArrow' | 'arrow' | 'bigArrow' | 'uturn';
  color: 'primary' | 'secondary' | 'muted';
  showAngle: boolean;
}

export const toDegrees = (radians: number) => (radians * 180) / Math.PI;

/** The same angle from 0 to below 360. */
export function normalizeAngle(angle: number): number {
  const rest = angle % 360;
  return rest < 0 ? rest + 360 : rest;
}

/** How far two directions lie apart, from 0 to 180. */
export function angleDifference(a: number, b: number): number {
  const apart = normalizeAngle(a - b);
  return apart > 180 ? 360 - apart : apart;
}

/** Where the great circle from one point to another sets off, clockwise from true north. */
export function calculateBearing(latitude: number, longitude: number, toLatitude: number, toLongitude: number): number {
  const from = toRadians(latitude);
  const to = toRadians(toLatitude);
  const east = toRadians(toLongitude - longitude);
  const y = Math.cos(to) * Math.sin(east);
  const x = Math.cos(from) * Math.sin(to) - Math.sin(from) * Math.cos(to) * Math.cos(east);
  return normalizeAngle(toDegrees(Math.atan2(y, x)));
}

/** The bearing to the Kaaba. */
export const calculateQiblaDirection = (latitude: number, longitude: number): number =>
  calculateBearing(latitude, longitude, KAABA_LAT, KAABA_LON);

/** Which of the eight compass points a bearing belongs to, from north clockwise. */
export const compassPoint = (bearing: number) => Math.round(normalizeAngle(bearing) / 45) % 8;

const POINTS = [
  'qiblaScreen.dirNorth',
  'qiblaScreen.dirNortheast',
  'qiblaScreen.dirEast',
  'qiblaScreen.dirSoutheast',
  'qiblaScreen.dirSouth',
  'qiblaScreen.dirSouthwest',
  'qiblaScreen.dirWest',
  'qiblaScreen.dirNorthwest',
] as const;

// Components pass their `t`: without it they wouldn't notice another language.

export const getDirectionLabel = (bearing: number, t: Translate = i18n.t) => t(POINTS[compassPoint(bearing)] ?? POINTS[0]);

export function getTurnDirection(heading: number, target: number): TurnGuidance {
  const angle = angleDifference(heading, target);
  if (angle < ALIGN_EXACT) return { direction: 'aligned', angle };
  return { direction: normalizeAngle(target - heading) > 180 ? 'left' : 'right', angle };
}

/** Smooths the heading: it follows a turn fast and the trembling of a hand slowly. */
export function lowPassFilterAngle(heading: number, sin: number, cos: number, angle = 0): FilteredHeading {
  const gain = 0.25 + 0.4 * clamp((angleDifference(heading, angle) - 1.5) / 13.5, 0, 1);
  const target = toRadians(heading);
  const y = sin + gain * (Math.sin(target) - sin);
  const x = cos + gain * (Math.cos(target) - cos);
  const length = Math.hypot(x, y);
  const scale = length > 0.0001 ? length : 1;
  return { angle: normalizeAngle(toDegrees(Math.atan2(y, x))), sin: y / scale, cos: x / scale };
}

/** From gravity, in any unit: 0 for a phone that lies flat, 90 for one that stands. */
export const calculateTiltAngle = (x: number, y: number, z: number) =>
  Math.round(clamp(toDegrees(Math.atan2(Math.hypot(x, y), Math.abs(z))), 0, 90));

/** A rule of thumb, in microtesla. */
export const getExpectedMagneticField = (latitude: number) => 30 + (Math.abs(latitude) / 90) ** 2 * 30;

const MILD_INTERFERENCE = 1.3;
const SEVERE_INTERFERENCE = 1.7;

export function evaluateMagneticInterference(field: number, latitude: number): InterferenceResult {
  const ratio = field / getExpectedMagneticField(latitude);
  return { level: ratio < MILD_INTERFERENCE ? 'none' : ratio < SEVERE_INTERFERENCE ? 'mild' : 'severe', ratio };
}

/** By this latitude interference is judged while the phone's place is unknown. */
const MIDDLE_LATITUDE = 39;

/** Where the earth's own field is strong, as in the south of Australia, the rule of thumb alone would warn for ever. */
export function getInterferenceLevel(field: number, place: { latitude: number; longitude: number } | null): InterferenceLevel {
  const { level } = evaluateMagneticInterference(field, place?.latitude || MIDDLE_LATITUDE);
  if (level === 'none' || !place) return level;
  return field < MILD_INTERFERENCE * magneticFieldAt(place).strength ? 'none' : level;
}

type Step = [below: number, key: TranslationKey, icon: DirectionMessage['icon'], color: DirectionMessage['color']];

const STEPS: Record<'left' | 'right', Step[]> = {
  left: [
    [ALIGN_MEDIUM, 'qiblaScreen.msgTurnSlightlyLeft', 'arrow', 'secondary'],
    [90, 'qiblaScreen.msgTurnLeft', 'bigArrow', 'secondary'],
    [150, 'qiblaScreen.msgTurnMoreLeft', 'bigArrow', 'muted'],
  ],
  right: [
    [ALIGN_MEDIUM, 'qiblaScreen.msgTurnSlightlyRight', 'arrow', 'secondary'],
    [90, 'qiblaScreen.msgTurnRight', 'bigArrow', 'secondary'],
    [150, 'qiblaScreen.msgTurnMoreRight', 'bigArrow', 'muted'],
  ],
};

/** What to tell the user who still has `angle` degrees to turn. */
export function getDirectionMessage(
  angle: number,
  direction: TurnGuidance['direction'],
  t: Translate = i18n.t,
): DirectionMessage {
  if (angle < ALIGN_EXACT) return { text: t('qiblaScreen.msgFacingQibla'), icon: 'check', color: 'primary', showAngle: false };
  if (angle < ALIGN_NEAR) return { text: t('qiblaScreen.msgAlmostAligned'), icon: 'smallArrow', color: 'primary', showAngle: true };
  const step = STEPS[direction === 'left' ? 'left' : 'right'].find(([below]) => angle < below);
  if (!step) return { text: t('qiblaScreen.msgTurnBack'), icon: 'uturn', color: 'muted', showAngle: true };
  const [, key, icon, color] = step;
  return { text: t(key), icon, color, showAngle: true };
}

/** The target's equivalent that lies nearest to the current value, so that nothing turns the long way round. */
export function normalizeAngleForAnimation(current: number, target: number): number {
  let way = target - current;
  if (way > 180) way -= 360;
  if (way < -180) way += 360;
  return current + way;
}

/** Degrees from true to magnetic north, east positive. */
export function getMagneticDeclination(latitude: number, longitude: number): number {
  try {
    return magneticFieldAt({ latitude, longitude }).declination;
  } catch {
    // Near enough around Turkey.
    const estimate = 5.8 + (longitude - 32.86) * 0.095 - (latitude - 39.93) * 0.035;
    return Number.isFinite(estimate) ? estimate : 5.8;
  }
}

export function magneticToTrueHeading(heading: number, latitude: number, longitude: number): number {
  // Near the poles the declination changes from one village to the next.
  if (Math.abs(latitude) > 80) return normalizeAngle(heading);
  const trueHeading = heading + getMagneticDeclination(latitude, longitude);
  return normalizeAngle(Number.isFinite(trueHeading) ? trueHeading : heading);
}

/** Grades a sensor's own level, from 0 to 3. */
export function normalizeHeadingAccuracy(sensorLevel: number, _heading?: number): HeadingAccuracy {
  if (sensorLevel === 0) return { level: 'unknown', degrees: 999 };
  if (sensorLevel === 3) return { level: 'high', degrees: 5 };
  return sensorLevel === 2 ? { level: 'medium', degrees: 15 } : { level: 'low', degrees: 30 };
}

export type TimeOfDay = 'fajr' | 'day' | 'afternoon' | 'evening' | 'night';

/** By the device's clock alone, whatever the prayer times. */
export function getTimeOfDay(): TimeOfDay {
  const hour = hourNow();
  if (hour < 5 || hour >= 20) return 'night';
  if (hour < 7) return 'fajr';
  if (hour < 12) return 'day';
  return hour < 17 ? 'afternoon' : 'evening';
}

export function getArrowSize(angle: number): number {
  if (angle < ALIGN_EXACT) return 14;
  if (angle < ALIGN_NEAR) return 16;
  if (angle < ALIGN_MEDIUM) return 20;
  return angle < 90 ? 24 : 26;
}
