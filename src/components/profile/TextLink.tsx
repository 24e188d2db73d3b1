import { Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve, tint } from '@/theme/tokens';

interface TextLinkProps {
  /** What leads up to it, as in "Have an account? Sign In". */
  before?: string;
  text: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A tinted text that leads to another form. */
export function TextLink({ before, text, onPress, style }: TextLinkProps) {
  const { colorScheme } = useThemeMode();
  return (
    <Pressable
      role="button"
      aria-label={before ? `${before.trim()} ${text}` : text}
      onPress={onPress}
      style={({ pressed }) => [styles.link, pressed && styles.pressed, style]}
    >
      <Text style={[styles.text, { color: resolve(labels.labelSecondary, colorScheme) }]}>
        {before && `${before.trim()} `}
        <Text style={[before ? styles.strong : undefined, { color: resolve(tint.tintPrimary, colorScheme) }]}>{text}</Text>
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  text: { fontSize: 15, lineHeight: 20, textAlign: 'center' },
  strong: { fontWeight: '700' },
});
