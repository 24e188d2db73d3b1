import type { AlertButton } from '../alerts';

interface ShownAlert {
  title: string;
  message?: string;
  buttons: AlertButton[];
}

/** What was asked, oldest first, until a test answers it. */
export const shownAlerts: ShownAlert[] = [];

export function showAlert(title: string, message?: string, buttons: AlertButton[] = [{ text: 'OK' }]): void {
  shownAlerts.push({ title, message, buttons });
}

export function pressAlertButton(text: string): void {
  const alert = shownAlerts.shift();
  const button = alert?.buttons.find((each) => each.text === text);
  if (!button) throw new Error(`No open alert with a button "${text}"`);
  button.onPress?.();
}

export function AlertHost(): null {
  return null;
}
