import { useEffect, useId } from 'react';
import { View, type ViewProps } from 'react-native';
import { useInView } from '@/hooks/useInView';
import { keepAwake } from '@/platform/keepAwake';

/**
 * Keeps the display on while somebody reads in it. Only a touch makes that last longer: whoever has fallen asleep over a
 * recitation finds the phone empty otherwise.
 */
export function AwakeView(props: ViewProps) {
  const isInView = useInView();
  const reader = useId();
  useEffect(() => {
    if (isInView) return keepAwake(reader);
  }, [isInView, reader]);
  // A finger that goes on to scroll is taken from press handlers, but its touch has been told by then.
  return <View {...props} onTouchStart={isInView ? () => void keepAwake(reader) : undefined} />;
}
