import { View, type ViewProps } from 'react-native';
import type { ColorScheme } from '@/theme/tokens';

/** Whether glass blurs what lies behind it; where it doesn't, its colour alone must keep texts readable. */
export const canBlur = false;

export interface BlurProps extends ViewProps {
  scheme: ColorScheme;
  /** Up to 100. */
  intensity: number;
}

const HAZE = {
  light: { channels: '249, 249, 249', alpha: 0.78 },
  dark: { channels: '25, 25, 25', alpha: 0.69 },
};

/** The phone gets the haze of blurred glass without the blur, which it would draw anew at every tick of a countdown. */
export function Blur({ scheme, intensity, style, ...props }: BlurProps) {
  const { channels, alpha } = HAZE[scheme];
  return <View {...props} style={[style, { backgroundColor: `rgba(${channels}, ${(alpha * intensity) / 100})` }]} />;
}
