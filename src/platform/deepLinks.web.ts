/** The browser's own address already begins at the path. */
export const LINK_PREFIXES: string[] = [];

/** A page opened with `?link=selvor://tasbih` stands for the app opened by that link. */
export function openGivenLink(): void {
  const link = new URLSearchParams(window.location.search).get('link');
  const path = link?.match(/^selvor:\/\/(.*)$/s)?.[1];
  if (path === undefined) return;
  window.history.replaceState(null, '', `/${path.replace(/^\/+/, '')}`);
}

/** The navigator reads the address itself. */
export const givenLink = (): undefined => undefined;

/** Whether the app opens with its home screen. */
export const opensHome = (): boolean => ['/', '/prayers'].includes(window.location.pathname);
