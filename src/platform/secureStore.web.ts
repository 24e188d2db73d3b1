// A browser has no keystore: its own storage of this origin is the closest it offers.
const PREFIX = 'secure:';

export const secureStore = {
  getItem: async (key: string): Promise<string | null> => localStorage.getItem(PREFIX + key),
  setItem: async (key: string, value: string): Promise<void> => localStorage.setItem(PREFIX + key, value),
  removeItem: async (key: string): Promise<void> => localStorage.removeItem(PREFIX + key),
};
