import { createTransformValue } from 'react-native-web/dist/exports/StyleSheet/preprocess';
import AnimatedProps from 'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps';

const redraw = AnimatedProps.prototype.update;

/**
 * React draws an animated view of the browser anew for every frame. What only fades and moves, as nearly all do, is
 * written to its element instead: a third of the work, for as long as an endless animation runs.
 */
AnimatedProps.prototype.update = function update() {
  const element = this._animatedView;
  const { style = {}, ...otherProps } = this.__getAnimatedValue();
  const { opacity, transform, ...otherStyles } = style;
  if (!element?.style || Object.keys(otherProps).length > 0 || Object.keys(otherStyles).length > 0) {
    redraw.call(this);
    return;
  }
  if (opacity !== undefined) element.style.opacity = String(opacity);
  if (transform !== undefined) element.style.transform = createTransformValue(transform);
};
