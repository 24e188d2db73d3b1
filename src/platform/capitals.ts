import { i18n } from '@/i18n';

/**
 * For texts with `textTransform: 'uppercase'`. The phone alone would follow its own language, not the app's:
 * a Turkish one writes "NOTİFİCATİONS", any other "BILDIRIMLER".
 */
export function inCapitals(text: string): string {
  return text.toLocaleUpperCase(i18n.language);
}
