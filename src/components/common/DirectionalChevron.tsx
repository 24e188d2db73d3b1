import { ChevronLeftIcon, ChevronRightIcon } from '@/components/icons/actions';
import type { IconProps } from '@/components/icons/drawing';
import { isLayoutRTL } from '@/platform/direction';

type DirectionalChevronProps = Pick<IconProps, 'size' | 'color' | 'strokeWidth'> & {
  direction?: 'forward' | 'back';
};

/** Points on to what comes next, or back to where one came from, in the reading direction of the screen. */
export function DirectionalChevron({ size = 14, direction = 'forward', ...props }: DirectionalChevronProps) {
  const pointsRight = (direction === 'forward') !== isLayoutRTL();
  const Chevron = pointsRight ? ChevronRightIcon : ChevronLeftIcon;
  return <Chevron size={size} {...props} />;
}
