import { type ComponentRef, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { nearestTurn } from './nearestTurn';
import type { TurningViewProps } from './TurningView';

/** Turns its content the short way round, without the script's help. */
export function TurningView({ degrees, isAnimated, style, children }: TurningViewProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  const turned = useRef(0);
  useEffect(() => {
    const { style: look } = view.current as unknown as HTMLElement;
    const { start, end } = nearestTurn(turned.current, degrees);
    // Another `start` is a leap by full turns: it goes unseen only without a transition.
    look.transition = isAnimated && start === turned.current ? 'transform 200ms ease-out' : 'none';
    look.transform = `rotate(${end}deg)`;
    turned.current = end;
  }, [degrees, isAnimated]);
  return (
    <View ref={view} style={style}>
      {children}
    </View>
  );
}
