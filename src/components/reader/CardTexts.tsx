import { StyleSheet, View, type ViewProps } from 'react-native';
import { useScreenReader } from '@/hooks/useScreenReader';

/** Texts on a card that is pressed as a whole: touches go through them, but a finger that explores the screen by ear finds them. */
export function CardTexts({ style, ...props }: ViewProps) {
  const isExplored = useScreenReader();
  return <View style={[style, !isExplored && styles.through]} {...props} />;
}

const styles = StyleSheet.create({ through: { pointerEvents: 'none' } });
