import { useIsFocused } from '@react-navigation/native';
import { useSyncExternalStore } from 'react';
import type { StoreApi } from 'zustand';

const never = () => () => {};

/**
 * A part of a store, for screens that stay open beneath others: covered they draw nothing, and on return what has
 * changed. `select` must give the same value for the same state.
 */
export function useStoreInView<State, Part>(store: StoreApi<State>, select: (state: State) => Part): Part {
  return useSyncExternalStore(useIsFocused() ? store.subscribe : never, () => select(store.getState()));
}
