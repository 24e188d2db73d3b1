interface RamazanWidgetOptions {
  /** HH:MM, as the other. */
  imsakTime: string;
  aksamTime: string;
  hijriDateFromApi: string;
  timezone: string | undefined;
}

/** Will tell how Ramadan stands and count down to iftar and sahur; there is nothing to show yet. */
export function useRamazanWidget(_: RamazanWidgetOptions) {
  return { isVisible: false, isRamadan: false, isPreRamadan: false, isOrucumActive: false };
}
