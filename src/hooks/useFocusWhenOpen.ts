import { type ComponentRef, useEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

/** Sooner, the phone would show no keyboard for the new layer yet, or the keyboard would push a sheet on its way. */
const OPEN_AFTER_MS = 400;

/** The ref of the field in which the user begins to write when a sheet or a dialog opens; its `autoFocus` comes too early there. */
export function useFocusWhenOpen() {
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), OPEN_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
  return field;
}
