import { type ComponentRef, useEffect, useRef } from 'react';
import type { TextInput } from 'react-native';

/** By then the keyboard no longer pushes a sheet on its way, and the phone has turned to the new layer: before, it shows none. */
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
