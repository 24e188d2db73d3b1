import { LayoutAnimation } from 'react-native';

/** Lets what the next drawing moves, opens or closes glide there; a browser goes there at once. */
export const animateLayout = (isReduced: boolean): void => {
  if (!isReduced) LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
};
