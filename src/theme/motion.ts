import { Easing } from 'react-native';

/** In milliseconds. */
export const duration = {
  press: 80,
  bounce: 1000,
  skyGradientCrossfade: 500,
};

export const easing = {
  press: Easing.out(Easing.quad),
};
