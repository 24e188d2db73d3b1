import { useNavigation } from '@react-navigation/native';
import { Children, Fragment, type ReactNode } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import type { BellIcon } from '@/components/icons/signs';
import { useListEnd } from '@/components/reader/useMiniPlayer';
import { InsetGroupedSection } from '@/components/settings/InsetGroupedSection';
import { InsetSeparator } from '@/components/settings/InsetSeparator';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { FitText } from '@/platform/FitText';
import { backgrounds, labels, resolve, tint } from '@/theme/tokens';
import { hapticLight } from '@/utils/haptics';
import { uncutSigns } from '@/utils/lettering';

interface SettingsPageProps {
  title: string;
  isLoading: boolean;
  isSaving?: boolean;
  children: ReactNode;
}

/** A page of grouped settings below its large title. */
export function SettingsPage({ title, isLoading, isSaving = false, children }: SettingsPageProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  const listEnd = useListEnd(32);
  const accent = resolve(tint.tintPrimary, colorScheme);
  const back = () => {
    hapticLight();
    navigation.goBack();
  };
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: resolve(backgrounds.backgroundGrouped, colorScheme) }]}>
      <View style={styles.bar}>
        <Pressable role="button" aria-label={t('notifSettings.back')} onPress={back} style={({ pressed }) => [styles.back, pressed && styles.pressed]}>
          <DirectionalChevron direction="back" size={22} color={accent} />
          <Text style={[styles.backText, { color: accent }]}>{t('notifSettings.back')}</Text>
        </Pressable>
        {isSaving && <ActivityIndicator size="small" color={accent} />}
        <View style={styles.side} />
      </View>
      {isLoading ? (
        <ActivityIndicator size="large" color={accent} style={styles.loading} />
      ) : (
        <ScrollView contentContainerStyle={{ paddingBottom: listEnd }}>
          <FitText role="heading" style={[styles.title, { color: resolve(labels.label, colorScheme) }]}>
            {title}
          </FitText>
          {children}
        </ScrollView>
      )}
    </View>
  );
}

interface SectionProps {
  header: string;
  footer?: string;
  /** Where the lines between the rows begin. */
  inset?: number;
  children: ReactNode;
}

/** A card of rows with lines between them. */
export function Section({ header, footer, inset, children }: SectionProps) {
  return (
    <InsetGroupedSection header={header} footer={footer}>
      {Children.toArray(children).map((row, index) => (
        <Fragment key={index}>
          {index > 0 && <InsetSeparator inset={inset} />}
          {row}
        </Fragment>
      ))}
    </InsetGroupedSection>
  );
}

/** A row's white glyph on its coloured tile. */
export const tile = (Icon: typeof BellIcon, backgroundColor: string) => ({ element: <Icon size={17} color="#FFFFFF" />, backgroundColor });

const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 44, paddingHorizontal: 8 },
  back: { flexDirection: 'row', alignItems: 'center', gap: 2, minHeight: 44, minWidth: 44 },
  backText: { fontSize: 17, lineHeight: 22 },
  pressed: { opacity: 0.5 },
  side: { width: 44 },
  loading: { flex: 1 },
  title: { ...uncutSigns, fontSize: 34, lineHeight: 41, fontWeight: '700', marginHorizontal: 16, marginTop: 4 },
});
