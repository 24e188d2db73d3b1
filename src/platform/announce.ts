import { AccessibilityInfo } from 'react-native';

/** Has the screen reader say something that happened without the user's focus being on it. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibility(text);
}
