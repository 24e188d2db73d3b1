import { type ReactNode, useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { i18n } from '@/i18n';

const KEY = 'layoutDirection';

// As on the phone: fixed for a run, and the device's own direction until a language has been settled.
const rtl = (readNextDirection() ?? browserDirection()) === 'rtl';

function browserDirection(): string {
  return /^(ar|fa|he|ur)\b/.test(navigator.language) ? 'rtl' : 'ltr';
}

function readNextDirection(): string | null {
  try {
    return localStorage.getItem(KEY);
  } catch {
    return null;
  }
}

/** The direction that this run lays out in; it can differ from the language's until the next start. */
export function isLayoutRTL(): boolean {
  return rtl;
}

/** Kept in the browser: takes effect when the page loads afresh. */
export function setNextLayoutDirection(next: boolean): void {
  try {
    localStorage.setItem(KEY, next ? 'rtl' : 'ltr');
  } catch {
    // Without storage the next start lays out in the browser's own direction.
  }
}

/** For Arabic of more than one line, which begins on the right in every layout. */
export const arabicLines = { writingDirection: 'rtl', textAlign: 'right' } as const;

/**
 * Stands once around everything. The page and this view both get the direction: rows follow the page's,
 * margins, positions and alignments that end in "start" or "end" follow the view's.
 */
export function DirectionRoot({ children }: { children: ReactNode }) {
  const dir = rtl ? 'rtl' : 'ltr';
  useLayoutEffect(() => {
    document.documentElement.dir = dir;
    alignTextsWithLayout();
    if (rtl) turnEmptyFields();
  }, [dir]);
  // By the page's `lang` a browser knows how to read a text aloud, and that a Turkish "i" keeps its dot as a capital.
  const language = useSyncExternalStore(i18n.subscribe, () => i18n.language);
  useLayoutEffect(() => {
    document.documentElement.lang = language;
  }, [language]);
  return (
    <View {...{ dir }} style={styles.root}>
      {children}
    </View>
  );
}

/** The phone aligns texts by the layout; a browser would go by each text's first letter, parting Latin names from Arabic ones. */
function alignTextsWithLayout() {
  const { sheet } = document.querySelector<HTMLStyleElement>('#react-native-stylesheet') ?? {};
  for (const rule of sheet?.cssRules ?? []) {
    if (rule instanceof CSSStyleRule && rule.style.textAlign === 'start') rule.style.textAlign = rtl ? 'right' : 'left';
  }
}

/** A browser writes in a field as its first letter runs, and takes an empty one to run from left to right. */
function turnEmptyFields() {
  const style = document.createElement('style');
  style.textContent = ':placeholder-shown{direction:rtl}';
  document.head.append(style);
}

const styles = StyleSheet.create({
  // A focus on what lies below the edge, as in a half-open panel, must not scroll the whole app.
  root: { flex: 1, ...({ overflow: 'clip' } as object) },
});
