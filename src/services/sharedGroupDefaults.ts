// No screen leads here: see "On no screen" in docs/lookup.md.
/** Android has no store that the app shares with its widgets, so this one keeps nothing: they are fed by `widgetBridge`. */
export const sharedGroupDefaults = {
  isAvailable: (): boolean => false,
  async setItem(_key: string, _value: string): Promise<void> {
    throw new Error('[SharedGroupDefaults] Native module not available');
  },
  getItem: async (_key: string): Promise<string | null> => null,
  deleteItem: async (_key: string): Promise<void> => {},
};
