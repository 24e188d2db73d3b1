import { useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { WholeWords } from '@/platform/WholeWords';
import { colors } from '@/theme/colors';
import { spacing } from '@/theme/spacing';
import { typography } from '@/theme/typography';
import { DirectionalChevron } from './DirectionalChevron';
import { IconButton } from './IconButton';

interface HeaderProps {
  title: string;
  /** Stands before the title. */
  titleIcon?: ReactNode;
  subtitle?: string;
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  onLeftPress?: () => void;
  onRightPress?: () => void;
  /** What a screen reader calls the buttons; the back button names itself. */
  leftLabel?: string;
  rightLabel?: string;
  showBack?: boolean;
  variant?: 'auto' | 'light' | 'dark';
}

const looks = {
  light: {
    title: colors.simpleLight.text.primary,
    subtitle: colors.simpleLight.text.muted,
    button: colors.simpleLight.headerBtnBg,
  },
  dark: { title: colors.text.primary, subtitle: colors.text.muted, button: colors.simpleDark.headerBtnBg },
};

/** The bar at the top of a stacked screen, below the status bar. */
export function Header({
  title,
  titleIcon,
  subtitle,
  leftIcon,
  rightIcon,
  onLeftPress,
  onRightPress,
  leftLabel,
  rightLabel,
  showBack = false,
  variant = 'auto',
}: HeaderProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const look = looks[variant === 'auto' ? colorScheme : variant];

  return (
    <View style={[styles.header, { paddingTop: top + spacing.md }]}>
      <SideButton
        icon={showBack ? <DirectionalChevron direction="back" size={24} color={look.title} /> : leftIcon}
        onPress={onLeftPress ?? (showBack ? () => navigation.goBack() : undefined)}
        label={leftLabel ?? (showBack ? t('common.back') : undefined)}
        color={look.button}
      />
      <View style={styles.middle}>
        <View style={styles.line}>
          {titleIcon}
          <WholeWords role="heading" maxFontSizeMultiplier={1.3} style={[styles.title, { color: look.title }]}>
            {title}
          </WholeWords>
        </View>
        {subtitle ? <Text style={[styles.subtitle, { color: look.subtitle }]}>{subtitle}</Text> : null}
      </View>
      <SideButton icon={rightIcon} onPress={onRightPress} label={rightLabel} color={look.button} />
    </View>
  );
}

interface SideButtonProps {
  icon: ReactNode;
  onPress?: () => void;
  label?: string;
  color: string;
}

/** Without an icon it keeps the place free, so that the title stays in the middle. */
function SideButton({ icon, onPress, label, color }: SideButtonProps) {
  if (!icon) return <View style={styles.side} />;
  return <IconButton icon={icon} label={label} disabled={!onPress} onPress={onPress} color={color} />;
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.screenPadding,
    paddingBottom: spacing.md,
  },
  side: { width: 44 },
  middle: { flex: 1, alignItems: 'center', paddingHorizontal: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { ...typography.h5, flexShrink: 1, textAlign: 'center' },
  subtitle: { ...typography.labelSmall, textAlign: 'center', marginTop: spacing.xxs },
});
