interface RamazanWidgetProps {
  mode: 'preRamadan' | 'ramadanActive' | 'nafile';
  timezone: string | undefined;
  onPress: () => void;
}

/** Will accompany Ramadan and other fasts; draws nothing yet. */
export const RamazanWidget = (_: RamazanWidgetProps) => null;
