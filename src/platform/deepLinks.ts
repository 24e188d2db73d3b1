/** What links into the app begin with; the navigator asks the phone itself for the link that opened it. */
export const LINK_PREFIXES = ['selvor://'];

/** Only the browser has to translate the link that it was opened with. */
export function openGivenLink(): void {}

/** Whether the app opens with its home screen. The phone tells of a link only later: its screen then opens above that one. */
export const opensHome = (): boolean => true;
