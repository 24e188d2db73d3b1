import { StyleSheet, Switch as PhoneSwitch, type AccessibilityProps, type SwitchProps, type ViewProps } from 'react-native';

export interface SwitchRow {
  label: string;
  value: boolean;
  disabled: boolean;
  onToggle: (value: boolean) => void;
}

export function Switch({ 'aria-label': label, ...props }: SwitchProps) {
  // Unlike other views the phone's switch takes its name as `accessibilityLabel` alone.
  return <PhoneSwitch accessibilityLabel={label} {...props} style={[styles.reach, props.style]} />;
}

/**
 * How a row with a switch reads. Here the whole row is the switch, so that a screen reader's user finds it anywhere
 * along the row; a plain tap still has to land on the switch.
 */
export function switchRow({ label, value, disabled, onToggle }: SwitchRow): { row: ViewProps; control: AccessibilityProps } {
  return {
    row: {
      accessible: true,
      role: 'switch',
      'aria-label': label,
      'aria-checked': value,
      'aria-disabled': disabled,
      accessibilityActions: disabled ? [] : [{ name: 'activate' }],
      onAccessibilityAction: () => onToggle(!value),
    },
    control: { importantForAccessibility: 'no-hide-descendants' },
  };
}

// High enough for a finger; the drawing stays as it is, and so does the height of the row around it.
const styles = StyleSheet.create({ reach: { height: 48, marginVertical: -10 } });
