import { Asset } from 'expo-asset';

let declared = false;

/**
 * Declares the app's own faces, which the browser then fetches where a text uses them:
 * waiting for megabytes of fonts would hold the first screen back for nothing.
 */
export function useAppFonts(fonts: Record<string, number>): boolean {
  if (!declared) {
    declared = true;
    const style = document.createElement('style');
    style.textContent = Object.entries(fonts)
      .map(([family, file]) => `@font-face{font-family:"${family}";src:url("${Asset.fromModule(file).uri}");font-display:swap}`)
      .join('\n');
    document.head.append(style);
  }
  return true;
}
