import { initialWindowMetrics } from 'react-native-safe-area-context';

/** The screen and its safe area, known before anything is drawn: to ask for them costs a draw. */
export const firstMetrics = initialWindowMetrics;
