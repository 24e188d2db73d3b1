import { useSyncExternalStore } from 'react';
import { i18n } from './runtime';

/** `t` for a component, which is drawn again when the language changes. */
export function useTranslation() {
  return { t: useSyncExternalStore(i18n.subscribe, () => i18n.t) };
}
