import { View, type StyleProp, type ViewStyle } from 'react-native';
import { spacing } from '@/theme/spacing';

interface DividerProps {
  style?: StyleProp<ViewStyle>;
  marginHorizontal?: number;
  color?: string;
}

export function Divider({
  style,
  marginHorizontal = spacing.cardPadding,
  color = 'rgba(255, 255, 255, 0.06)',
}: DividerProps) {
  return <View style={[{ height: 1, marginHorizontal, backgroundColor: color }, style]} />;
}
