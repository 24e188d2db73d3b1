import { LiquidGlassCard } from '@/components/common/LiquidGlassCard';
import { DatabaseIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { grays, resolve } from '@/theme/tokens';
import { MenuItem } from './MenuItem';

/** Leads guests and members alike to what lies on this phone. */
export function DeviceDataLink({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  return (
    <LiquidGlassCard noPadding>
      <MenuItem
        icon={<DatabaseIcon size={20} color="#FFFFFF" />}
        iconColor={resolve(grays.gray, colorScheme)}
        title={t('profileScreen.deviceData')}
        subtitle={t('profileScreen.deviceDataDesc')}
        onPress={onPress}
      />
    </LiquidGlassCard>
  );
}
