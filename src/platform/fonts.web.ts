import { Asset } from 'expo-asset';
import { useEffect, useState } from 'react';

let declared = false;

/**
 * Declares the app's own faces, which the browser then fetches where a text uses them:
 * waiting for megabytes of fonts would hold the first screen back for nothing.
 */
export function useAppFonts(fonts: Record<string, number>, spare: Record<string, number>): boolean {
  if (!declared) {
    declared = true;
    const style = document.createElement('style');
    style.textContent = Object.entries({ ...fonts, ...spare })
      .map(([family, file]) => `@font-face{font-family:"${family}";src:url("${Asset.fromModule(file).uri}");font-display:swap}`)
      .join('\n');
    document.head.append(style);
  }
  return true;
}

/** Fetches a face before a text uses it: coming later, it would move all that stands below the text. */
export function useFontReady(family: string): boolean {
  const font = `16px "${family}"`;
  const [settled, setSettled] = useState<string>();
  useEffect(() => {
    const settle = () => setSettled(font);
    document.fonts.load(font).then(settle, settle);
  }, [font]);
  return settled !== undefined || document.fonts.check(font);
}
