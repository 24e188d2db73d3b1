import { useState } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { unfocusable } from '@/platform/unfocusable';

/** So long a new backdrop ignores taps: the second one of a double tap may come that late. */
const DEAF_MS = 400;

/** What lies around a sheet or a dialog. A tap that was meant for what has just been covered doesn't count. */
export function Backdrop({ onPress, style }: { onPress?: () => void; style: StyleProp<ViewStyle> }) {
  const [shownAt] = useState(Date.now);
  const press = () => {
    if (Math.abs(Date.now() - shownAt) > DEAF_MS) onPress?.();
  };
  return <Pressable testID="backdrop" aria-hidden {...unfocusable} onPress={press} style={style} />;
}
