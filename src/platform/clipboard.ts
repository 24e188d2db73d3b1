import { setStringAsync } from 'expo-clipboard';

/** Resolves once the clipboard has taken the text; a browser may refuse it. */
export async function copyText(text: string): Promise<void> {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text');
}
