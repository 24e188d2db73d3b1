import { Pressable, StyleSheet, Text, View } from 'react-native';
import { BookIcon } from '@/components/icons/reading';
import { liveRegion } from '@/platform/liveRegion';
import type { ResolvedColors } from '@/theme/tokens';

interface QuranEmptyStateProps {
  title: string;
  description: string;
  buttonLabel: string;
  onRetry: () => void;
  colors: ResolvedColors;
}

/** Says that nothing came, and offers another try. */
export function QuranEmptyState({ title, description, buttonLabel, onRetry, colors: c }: QuranEmptyStateProps) {
  return (
    <View role="alert" {...liveRegion} style={styles.middle}>
      <BookIcon size={48} color={c.labelTertiary} />
      <Text role="heading" style={[styles.title, { color: c.label }]}>
        {title}
      </Text>
      <Text style={[styles.description, { color: c.labelSecondary }]}>{description}</Text>
      <Pressable
        role="button"
        aria-label={buttonLabel}
        onPress={onRetry}
        style={({ pressed }) => [styles.button, { backgroundColor: c.tintPrimary }, pressed && styles.pressed]}
      >
        <Text style={[styles.buttonText, { color: c.tintPrimaryForeground }]}>{buttonLabel}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: 8, paddingHorizontal: 32, paddingVertical: 32 },
  title: { fontSize: 17, lineHeight: 23, fontWeight: '600', textAlign: 'center' },
  description: { fontSize: 15, lineHeight: 21, textAlign: 'center' },
  button: { minHeight: 44, justifyContent: 'center', marginTop: 8, paddingHorizontal: 24, paddingVertical: 10, borderRadius: 20 },
  buttonText: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  pressed: { opacity: 0.7 },
});
