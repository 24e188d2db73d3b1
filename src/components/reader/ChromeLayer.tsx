import { type ReactNode, useSyncExternalStore } from 'react';
import { Animated, type StyleProp, type ViewProps, type ViewStyle } from 'react-native';
import type { ReaderChrome } from './useReaderChrome';

const SHIFT = 20;

interface ChromeLayerProps {
  chrome: ReaderChrome;
  edge: 'top' | 'bottom';
  style?: StyleProp<ViewStyle>;
  onLayout?: ViewProps['onLayout'];
  children: ReactNode;
}

/**
 * The reader's head or foot. While it is hidden touches go through to the page, and whoever reaches
 * it by keyboard brings it back.
 */
export function ChromeLayer({ chrome, edge, style, onLayout, children }: ChromeLayerProps) {
  const isShown = useSyncExternalStore(chrome.subscribe, chrome.isShown);
  const translateY = chrome.shown.interpolate({ inputRange: [0, 1], outputRange: [edge === 'top' ? -SHIFT : SHIFT, 0] });
  return (
    <Animated.View
      onFocus={chrome.show}
      onLayout={onLayout}
      // In an animated style a browser doesn't know "box-none", and would keep to "none".
      pointerEvents={!isShown ? 'none' : edge === 'top' ? 'auto' : 'box-none'}
      style={[style, { opacity: chrome.shown, transform: [{ translateY }] }]}
    >
      {children}
    </Animated.View>
  );
}
