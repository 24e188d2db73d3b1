import type { ViewProps } from 'react-native';

export interface SliderOptions {
  label: string;
  /** 0 to 100 */
  percent: number;
  /** Told by how many percent the user moves it without a finger on the track. */
  onStep: (percent: number) => void;
}

const STEP = 10;

/** Makes a view a slider for screen readers and keyboards. */
export const slider = ({ label, percent, onStep }: SliderOptions): ViewProps => ({
  accessible: true,
  role: 'slider',
  'aria-label': label,
  'aria-valuemin': 0,
  'aria-valuemax': 100,
  'aria-valuenow': percent,
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }) => onStep(nativeEvent.actionName === 'increment' ? STEP : -STEP),
});
