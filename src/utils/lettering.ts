import type { TextStyle } from 'react-native';

const HANGING_TOGETHER = /[\u0600-\u06FF\u0980-\u09FF]/;
const UPRIGHT: TextStyle = { fontStyle: 'normal', letterSpacing: 0 };

export const isInArabicLetters = (text: string): boolean => /[\u0600-\u06FF]/.test(text);

/** To stand behind a style that slants or spaces: Arabic and Bengali letters hang together, and fall apart of it. */
export const uprightIfJoined = (text = ''): TextStyle | undefined => (HANGING_TOGETHER.test(text) ? UPRIGHT : undefined);

/** Texts that quote somebody bring the marks of their language. */
export const inQuotes = (text: string): string => (/["“”„«»]/.test(text) ? text : `“${text}”`);
