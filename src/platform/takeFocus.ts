import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Android would look for the control before it is on the screen. */
const SHOWN_MS = 100;

/** As the `ref` of what replaces the control just pressed: the screen reader goes on from there, not from the top. */
export function takeFocus(control: HostInstance | null): void {
  if (control) setTimeout(() => AccessibilityInfo.sendAccessibilityEvent(control, 'focus'), SHOWN_MS);
}
