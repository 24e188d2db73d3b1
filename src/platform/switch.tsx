import type { AccessibilityProps, ViewProps } from 'react-native';
import type { SwitchRow } from './switchTypes';

export { Switch } from 'react-native';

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
