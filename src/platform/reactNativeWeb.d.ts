declare module 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps' {
  /** What an animated component is drawn with. */
  export default class AnimatedProps {
    _animatedView: Partial<HTMLElement> | null;
    /** The animated ones alone, as they stand. */
    __getAnimatedValue(): { style?: Record<string, unknown> };
    update(): void;
  }
}

declare module 'react-native-web/dist/exports/StyleSheet/preprocess' {
  export function createTransformValue(transform: unknown): string;
}
