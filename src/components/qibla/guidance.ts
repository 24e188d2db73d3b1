import type { HeadingTrust } from '@/hooks/useCompassHeading';
import { i18n, type Translate } from '@/i18n';
import {
  ALIGN_EXACT,
  ALIGN_MEDIUM,
  ALIGN_NEAR,
  getDirectionMessage,
  getTurnDirection,
  normalizeAngle,
  type TurnGuidance,
} from '@/utils/qiblaCalculations';

/** How near the heading is to the Qibla, for the eye. */
export type AlignmentState = 'aligned' | 'very_close' | 'approaching' | 'seeking';

export interface Guidance {
  /** The user faces the Qibla, by a heading that is sure. */
  isAligned: boolean;
  turn: TurnGuidance;
  /** Empty while there is no heading to speak of. */
  message: string;
  alignment: AlignmentState;
}

/**
 * What to tell a user who faces `heading`, which `isThere` says to be the Qibla's. Only a sure heading lets it say that
 * they have arrived.
 */
export function guide(heading: number, qiblaDirection: number, isThere: boolean, trust: HeadingTrust, t: Translate): Guidance {
  const turn = getTurnDirection(heading, qiblaDirection);
  const { angle, direction } = turn;
  if (trust === 'missing' || trust === 'none') return { isAligned: false, turn, message: '', alignment: 'seeking' };
  if (isThere && trust === 'sure') {
    return { isAligned: true, turn: { angle, direction: 'aligned' }, message: t('qiblaScreen.msgFacingQibla'), alignment: 'aligned' };
  }
  if (direction !== 'aligned') {
    const alignment = angle < ALIGN_NEAR ? 'very_close' : angle < ALIGN_MEDIUM ? 'approaching' : 'seeking';
    return { isAligned: false, turn, message: getDirectionMessage(angle, direction, t).text, alignment };
  }
  return {
    isAligned: false,
    turn: { angle, direction: normalizeAngle(qiblaDirection - heading) > 180 ? 'left' : 'right' },
    message: getDirectionMessage(ALIGN_EXACT, direction, t).text,
    alignment: 'very_close',
  };
}

/** What the screen reader says of the way still to turn. */
export function getA11yMessage(angle: number, direction: TurnGuidance['direction'], isAligned: boolean): string {
  const { t } = i18n;
  if (isAligned) return t('qiblaScreen.facingQibla');
  const isLeft = direction === 'left';
  const values = { angle: Math.round(angle), direction: t(isLeft ? 'qiblaScreen.a11yLeft' : 'qiblaScreen.a11yRight') };
  if (angle <= ALIGN_NEAR) return t('qiblaScreen.a11yAlmostFacing', values);
  if (angle <= ALIGN_MEDIUM) return t('qiblaScreen.a11yTurnClose', values);
  if (angle > 90) return t('qiblaScreen.a11yTurnFar', values);
  return t('qiblaScreen.a11yTurnMedium', { ...values, direction: t(isLeft ? 'qiblaScreen.a11yLeftSide' : 'qiblaScreen.a11yRightSide') });
}
