import { useIsFocused } from '@react-navigation/native';
import { useSyncExternalStore } from 'react';
import { isInForeground, onBackground, onForeground } from '@/platform/lifecycle';

function subscribe(listener: () => void): () => void {
  const stops = [onForeground(listener), onBackground(listener)];
  return () => stops.forEach((stop) => stop());
}

/** Whether the user has this screen before their eyes: no other one in front of it, and the app in the foreground. */
export function useInView(): boolean {
  const isAppInView = useSyncExternalStore(subscribe, isInForeground);
  return useIsFocused() && isAppInView;
}
