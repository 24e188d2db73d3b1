import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import { IconButton } from '@/components/common/IconButton';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { FitText } from '@/platform/FitText';
import { labels, resolve, separatorsFills, tint, tintOverlays } from '@/theme/tokens';
import { hapticLight } from '@/utils/haptics';

interface ScreenBarProps {
  title: string;
  /** The text of the button at the end. */
  action: string;
  onAction: () => void;
}

/** The way back, a title, and a button that says in words what it does. */
export function ScreenBar({ title, action, onAction }: ScreenBarProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const label = resolve(labels.label, colorScheme);
  return (
    <View style={[styles.bar, { paddingTop: top + 12 }]}>
      <IconButton
        icon={<DirectionalChevron direction="back" size={22} color={label} />}
        label={t('common.back')}
        onPress={() => {
          hapticLight();
          navigation.goBack();
        }}
        color={resolve(separatorsFills.fillTertiary, colorScheme)}
      />
      <FitText role="heading" style={[styles.title, { color: label }]}>
        {title}
      </FitText>
      <Pressable
        role="button"
        onPress={onAction}
        style={({ pressed }) => [
          styles.action,
          { backgroundColor: resolve(tintOverlays.tintPrimarySubtle, colorScheme) },
          pressed && styles.pressed,
        ]}
      >
        <Text style={[styles.actionText, { color: resolve(tint.tintPrimary, colorScheme) }]}>{action}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingBottom: 12 },
  title: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: '600' },
  action: { minHeight: 36, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 18 },
  actionText: { fontSize: 15, lineHeight: 20, fontWeight: '600' },
  pressed: { opacity: 0.6 },
});
