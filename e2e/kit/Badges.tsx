/*
 * Draws the badge, pulse dot and logo components in two rows, with their variants side by side.
 * The theme supplies the colour scheme from which the box fill and the dot colour are resolved.
 */
import { StyleSheet, View } from 'react-native';
import { AppLogo, AppLogoMinimal } from '@/components/common/AppLogo';
import { WithBadge } from '@/components/common/NewBadge';
import { PulseDot } from '@/components/common/PulseDot';
import { useThemeMode } from '@/contexts/ThemeContext';
import { resolve, separatorsFills, tint } from '@/theme/tokens';

export function Badges() {
  const { colorScheme } = useThemeMode();
  // One element serves all four WithBadge wrappers. A React element is only a description, so each
  // place mounts its own View. The last wrapper omits showBadge, to compare with the default.
  const box = <View style={[styles.box, { backgroundColor: resolve(separatorsFills.fill, colorScheme) }]} />;
  return (
    <>
      <View style={styles.row}>
        <WithBadge showBadge>{box}</WithBadge>
        <WithBadge showBadge badgeType="popular" badgePosition="bottom-left">
          {box}
        </WithBadge>
        <WithBadge showBadge badgeType="updated" badgeText="v2" badgePosition="top-left">
          {box}
        </WithBadge>
        <WithBadge>{box}</WithBadge>
      </View>
      <View style={styles.row}>
        <PulseDot size={8} color={resolve(tint.tintSecondary, colorScheme)} />
        <AppLogo size={72} />
        <AppLogo size={72} showBackground={false} />
        <AppLogoMinimal />
      </View>
    </>
  );
}

/**
 * The box has no content and therefore no size of its own, so its width and height must be set
 * here.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 24, padding: 16 },
  box: { width: 60, height: 60, borderRadius: 12 },
});
