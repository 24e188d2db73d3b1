import { memo } from 'react';
import { StyleSheet, type AccessibilityProps } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { Switch } from '@/platform/switch';
import { resolve, separatorsFills, system } from '@/theme/tokens';
import { hapticSelection } from '@/utils/haptics';

interface AppleSwitchProps extends AccessibilityProps {
  value: boolean;
  /** Asks for the new value; the switch goes on showing `value`. */
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  /** While it is on; green unless told otherwise. */
  color?: string;
}

export const AppleSwitch = memo(function AppleSwitch({ value, onValueChange, disabled = false, color, ...accessibility }: AppleSwitchProps) {
  const { colorScheme } = useThemeMode();
  const off = resolve(separatorsFills.fillSecondary, colorScheme);
  return (
    <Switch
      {...accessibility}
      value={value}
      disabled={disabled}
      onValueChange={(next) => {
        hapticSelection();
        onValueChange(next);
      }}
      trackColor={{ true: color ?? resolve(system.systemGreen, colorScheme), false: off }}
      thumbColor="#FFFFFF"
      style={styles.smaller}
    />
  );
});

const styles = StyleSheet.create({
  smaller: { transform: [{ scale: 0.9 }] },
});
