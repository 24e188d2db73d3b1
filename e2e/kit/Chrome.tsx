/*
 * Shows headers, dividers, buttons, gradients and the two ways of presenting a failure, each with
 * fixed input. One gradient is chosen by time of day, while the other also passes its own colours.
 * The failure part needs no outside cause: LoadProblem is rendered directly, and Broken throws
 * inside an ErrorBoundary.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import { Divider } from '@/components/common/Divider';
import { ErrorBoundary } from '@/components/common/ErrorBoundary';
import { GradientBackground } from '@/components/common/GradientBackground';
import { Header } from '@/components/common/Header';
import { IconButton } from '@/components/common/IconButton';
import { LoadProblem } from '@/components/common/LoadProblem';
import { SearchIcon, SettingsIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { labels, resolve } from '@/theme/tokens';

export function Chrome() {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  // Resolved once and shared by the header icon, the text and the chevron, so these follow the
  // theme together.
  const color = resolve(labels.label, colorScheme);
  // The retry handler returns a promise that settles after 2000 ms, which leaves time to see a
  // waiting state if the component shows one. Inside that handler the name resolve means the
  // promise's own function and hides the imported token helper.
  return (
    <>
      <View style={styles.sky}>
        <GradientBackground timeOfDay="night">
          <Header
            showBack
            title={t('settings.title')}
            subtitle={t('settings.appName')}
            rightIcon={<SettingsIcon size={22} color={color} />}
            rightLabel={t('common.settings')}
            onRightPress={() => undefined}
          />
          <Divider />
          <View style={styles.row}>
            <Text style={{ color }}>{t('common.viewAll')}</Text>
            <DirectionalChevron color={color} />
          </View>
        </GradientBackground>
      </View>
      <GradientBackground timeOfDay="day" customColors={['#1E3A5F', '#0D1B2A']} style={styles.buttons}>
        {(['sm', 'md', 'lg'] as const).map((size) => (
          <IconButton key={size} size={size} label={`search ${size}`} icon={<SearchIcon size={20} />} onPress={() => undefined} />
        ))}
        <IconButton variant="primary" label="primary" icon={<SearchIcon size={20} />} onPress={() => undefined} />
        <IconButton disabled label="disabled" icon={<SearchIcon size={20} />} />
      </GradientBackground>
      <LoadProblem title={t('hadithsScreen.listFailed')} onRetry={() => new Promise((resolve) => setTimeout(resolve, 2000))} />
      <View style={styles.error}>
        <ErrorBoundary>
          <Broken />
        </ErrorBoundary>
      </View>
    </>
  );
}

/**
 * Throws while rendering, because React hands only such errors, not those from event handlers, to
 * the boundary above. The return type has to be written out: a function declaration that only
 * throws is inferred as void, which JSX does not accept as a component.
 */
function Broken(): ReactNode {
  throw new Error('So that the kit shows what happens then');
}

/**
 * The minimum height of 380 reserves room for whatever the boundary draws in place of Broken.
 */
const styles = StyleSheet.create({
  sky: { height: 160 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, padding: 16 },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16 },
  error: { minHeight: 380 },
});
