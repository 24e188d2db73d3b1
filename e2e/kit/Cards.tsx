/*
 * Shows the two glass card components first on the plain screen and then over a three-colour
 * gradient. The second group sits in a BackgroundProvider with hasBackground set to true, so
 * components that read that context can tell the two surroundings apart. Words fills each card
 * with the same title and a line that names the variant.
 */
import { StyleSheet, Text, View } from 'react-native';
import { GlassCard } from '@/components/common/GlassCard';
import { GradientBackground } from '@/components/common/GradientBackground';
import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { BackgroundProvider } from '@/contexts/BackgroundContext';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { labels, resolve, tint } from '@/theme/tokens';

/**
 * The three levels are listed as const because a plain array would widen them to string, which a
 * level prop limited to these names would reject. The tinted card passes no level and so shows the
 * default one.
 */
export function Cards() {
  const { colorScheme } = useThemeMode();
  return (
    <>
      <View style={styles.cards}>
        <GlassCard style={styles.padded}>
          <Words name="GlassCard" />
        </GlassCard>
        {(['chrome', 'surface', 'element'] as const).map((level) => (
          <LiquidGlassCard key={level} level={level}>
            <Words name={`LiquidGlassCard ${level}`} />
          </LiquidGlassCard>
        ))}
        <LiquidGlassCard tintColor={resolve(tint.tintPrimary, colorScheme)}>
          <Words name="LiquidGlassCard tintColor" />
        </LiquidGlassCard>
      </View>
      <BackgroundProvider value={{ hasBackground: true }}>
        <GradientBackground customColors={['#4A90D9', '#F6C87C', '#7A3B2E']} style={styles.cards}>
          <GlassCard style={styles.padded}>
            <Words name="GlassCard" />
          </GlassCard>
          <LiquidGlassCard>
            <Words name="LiquidGlassCard" />
          </LiquidGlassCard>
        </GradientBackground>
      </BackgroundProvider>
    </>
  );
}

/**
 * Both colours follow the colour scheme alone, so the text over the gradient has the same colours
 * as the text on the plain screen.
 */
function Words({ name }: { name: string }) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  return (
    <>
      <Text style={[styles.title, { color: resolve(labels.label, colorScheme) }]}>{t('settings.batteryOptTitle')}</Text>
      <Text style={{ color: resolve(labels.labelSecondary, colorScheme) }}>{name}</Text>
    </>
  );
}

/**
 * The cards style is used for the plain View and for the gradient, which keeps the spacing of both
 * groups equal. Only GlassCard is given padding from here.
 */
const styles = StyleSheet.create({
  cards: { padding: 16, gap: 12 },
  padded: { padding: 16 },
  title: { fontSize: 17, fontWeight: '600' },
});
