import { Alert } from 'react-native';
import type { AlertButton } from './alertTypes';

export type { AlertButton };

/** Asks or tells the user something that they must answer. Without buttons it has a single "OK". */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  Alert.alert(title, message, buttons);
}

/** Stands once at the root: the browser draws its alerts there, the phone has its own. */
export function AlertHost(): null {
  return null;
}
