import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';
import { Header } from '@/components/common/Header';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation, type TranslationKey } from '@/i18n';
import { backgrounds, resolve } from '@/theme/tokens';

/** Stands for a screen that isn't built yet: its title and a way back. */
export function plainScreen(titleKey: TranslationKey) {
  return function PlainScreen() {
    const { t } = useTranslation();
    const { colorScheme } = useThemeMode();
    const isTab = useNavigation().getState()?.type === 'tab';
    return (
      <View style={{ flex: 1, backgroundColor: resolve(backgrounds.backgroundGrouped, colorScheme) }}>
        <Header title={t(titleKey)} showBack={!isTab} />
      </View>
    );
  };
}
