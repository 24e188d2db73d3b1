import { memo, type ReactNode } from 'react';
import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve, separatorsFills, system, tint } from '@/theme/tokens';

interface PrimaryButtonProps {
  title: string;
  onPress?: () => void;
  variant?: 'primary' | 'secondary' | 'destructive';
  /** Busy: a spinner takes the place of the title, and presses are ignored. */
  loading?: boolean;
  disabled?: boolean;
  icon?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The main button of the account's screens and dialogs. */
export const PrimaryButton = memo(function PrimaryButton({
  title,
  onPress,
  variant = 'primary',
  loading = false,
  disabled = false,
  icon,
  style,
}: PrimaryButtonProps) {
  const { colorScheme } = useThemeMode();
  const isIdle = disabled || loading;
  const textColor = {
    primary: tint.tintPrimaryForeground,
    secondary: labels.label,
    destructive: system.systemRed,
  }[variant];
  const color = resolve(textColor, colorScheme);
  const look = {
    primary: { backgroundColor: resolve(tint.tintPrimary, colorScheme) },
    secondary: {
      backgroundColor: resolve(separatorsFills.fillQuaternary, colorScheme),
      borderWidth: 1,
      borderColor: resolve(separatorsFills.fillTertiary, colorScheme),
    },
    destructive: undefined,
  }[variant];

  return (
    <Pressable
      role="button"
      aria-label={title}
      aria-disabled={isIdle}
      aria-busy={loading}
      disabled={isIdle}
      onPress={onPress}
      style={({ pressed }) => [styles.button, look, pressed && styles.pressed, isIdle && styles.idle, style]}
    >
      {loading ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <>
          {icon}
          <Text style={[styles.title, variant !== 'destructive' && styles.strong, { color }]}>{title}</Text>
        </>
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 14,
  },
  pressed: { opacity: 0.8 },
  idle: { opacity: 0.5 },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, textAlign: 'center' },
  strong: { fontWeight: '600' },
});
