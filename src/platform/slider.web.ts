import type { ViewProps } from 'react-native';
import { isLayoutRTL } from './direction';
import type { SliderOptions } from './slider';

const STEP = 10;

/** Makes a view a slider for screen readers and keyboards. */
export function slider({ label, percent, onStep }: SliderOptions): ViewProps {
  const forward = isLayoutRTL() ? 'ArrowLeft' : 'ArrowRight';
  const back = isLayoutRTL() ? 'ArrowRight' : 'ArrowLeft';
  const onKeyDown = (event: { key: string; preventDefault: () => void }) => {
    const step = [forward, 'ArrowUp'].includes(event.key) ? STEP : [back, 'ArrowDown'].includes(event.key) ? -STEP : 0;
    if (!step) return;
    event.preventDefault();
    onStep(step);
  };
  return {
    ...({ onKeyDown } as object),
    role: 'slider',
    tabIndex: 0,
    'aria-label': label,
    'aria-valuemin': 0,
    'aria-valuemax': 100,
    'aria-valuenow': percent,
  };
}
