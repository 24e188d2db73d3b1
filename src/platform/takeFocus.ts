import { AccessibilityInfo, type HostInstance } from 'react-native';

/** As the `ref` of a control that replaces the one just pressed: the screen reader goes on from there, not from the top. */
export function takeFocus(control: HostInstance | null): void {
  if (control) AccessibilityInfo.sendAccessibilityEvent(control, 'focus');
}
