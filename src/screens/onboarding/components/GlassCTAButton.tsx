import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { FitText } from '@/platform/FitText';
import { LimitedText } from '@/platform/LimitedText';
import { spacing } from '@/theme/spacing';
import { hapticLight } from '@/utils/haptics';

interface GlassCTAButtonProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** Busy: the caller's label says with what. */
  loading?: boolean;
  secondaryLabel?: string;
  onSecondaryPress?: () => void;
}

/** The one button of a page over a picture, with a plain link below it for another way. */
export function GlassCTAButton({
  label,
  onPress,
  disabled = false,
  loading = false,
  secondaryLabel,
  onSecondaryPress,
}: GlassCTAButtonProps) {
  const scale = useSharedValue(1);
  const shrinking = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const isInactive = disabled || loading;
  // Scripts without capitals join their letters: space between them would tear the words apart.
  const hasCapitals = label.toLowerCase() !== label.toUpperCase();

  const press = (action: () => void) => () => {
    hapticLight();
    action();
  };

  return (
    <View style={styles.group}>
      <Animated.View style={[styles.room, shrinking]}>
        <Pressable
          role="button"
          aria-label={label}
          aria-disabled={isInactive}
          aria-busy={loading}
          disabled={isInactive}
          onPressIn={() => scale.set(withSpring(0.95, { damping: 20, stiffness: 300, mass: 1 }))}
          onPressOut={() => scale.set(withSpring(1, { damping: 15, stiffness: 200, mass: 1 }))}
          onPress={press(onPress)}
          style={[styles.pill, isInactive && styles.inactive]}
        >
          <FitText maxFontSizeMultiplier={1.2} style={[styles.label, hasCapitals && styles.spaced]}>
            {label}
          </FitText>
        </Pressable>
      </Animated.View>
      {secondaryLabel && onSecondaryPress ? (
        <Pressable
          role="button"
          aria-label={secondaryLabel}
          hitSlop={{ top: 8, bottom: 8, left: 16, right: 16 }}
          onPress={press(onSecondaryPress)}
          style={styles.link}
        >
          <LimitedText maxFontSizeMultiplier={1.3} style={styles.linkLabel}>
            {secondaryLabel}
          </LimitedText>
        </Pressable>
      ) : null}
    </View>
  );
}

const HEIGHT = 52;

const styles = StyleSheet.create({
  group: { alignItems: 'center', gap: spacing.md },
  room: { maxWidth: '100%' },
  pill: {
    minHeight: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: spacing.huge,
    borderRadius: HEIGHT / 2,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.35)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  inactive: { opacity: 0.45 },
  label: { fontSize: 14, fontWeight: '500', textAlign: 'center', color: 'rgba(255, 255, 255, 0.9)' },
  spaced: { letterSpacing: 3 },
  link: { minHeight: 44, justifyContent: 'center' },
  linkLabel: { fontSize: 15, textAlign: 'center', color: 'rgba(255, 255, 255, 0.5)' },
});
