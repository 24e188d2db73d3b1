import { LayoutAnimation, type LayoutAnimationConfig } from 'react-native';

/** Lets what the next drawing moves, opens or closes glide there; a browser goes there at once. */
export const animateLayout = (isReduced: boolean, change: LayoutAnimationConfig = LayoutAnimation.Presets.easeInEaseOut): void => {
  if (!isReduced) LayoutAnimation.configureNext(change);
};
