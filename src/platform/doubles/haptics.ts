type Kind = 'light' | 'medium' | 'heavy' | 'success' | 'warning' | 'error' | 'selection';

/** What the finger felt, in order. */
export const felt: Kind[] = [];

const feel = (kind: Kind) => async () => {
  felt.push(kind);
};

export const haptics: Record<Kind, () => Promise<void>> = {
  light: feel('light'),
  medium: feel('medium'),
  heavy: feel('heavy'),
  success: feel('success'),
  warning: feel('warning'),
  error: feel('error'),
  selection: feel('selection'),
};
