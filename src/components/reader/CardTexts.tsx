import { useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { watchScreenReader } from '@/platform/accessibilitySettings';

/** Texts on a card that is pressed as a whole: touches go through them, but a finger that explores the screen by ear finds them. */
export function CardTexts({ style, ...props }: ViewProps) {
  const [isExplored, setExplored] = useState(false);
  useEffect(() => watchScreenReader(setExplored), []);
  return <View style={[style, !isExplored && styles.through]} {...props} />;
}

const styles = StyleSheet.create({ through: { pointerEvents: 'none' } });
