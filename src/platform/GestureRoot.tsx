import { TurboModuleRegistry } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

// Android ends the app when this view stands before its module was asked for. The library does so only with the first
// gesture, since modules run when something first uses them (`metro.config.js`).
TurboModuleRegistry.get('RNGestureHandlerModule');

/** Gestures work only inside this view. */
export const GestureRoot = GestureHandlerRootView;
