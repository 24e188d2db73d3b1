import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { useJustShown } from '@/platform/justShown';
import { unfocusable } from '@/platform/unfocusable';

/** What lies around a sheet or a dialog. A tap that was meant for what has just been covered doesn't count. */
export function Backdrop({ onPress, style }: { onPress?: () => void; style: StyleProp<ViewStyle> }) {
  const isJustShown = useJustShown();
  const press = () => {
    if (!isJustShown()) onPress?.();
  };
  return <Pressable testID="backdrop" aria-hidden {...unfocusable} onPress={press} style={style} />;
}
