import { useWindowDimensions } from 'react-native';

/** The height that the sizes of the page are meant for. */
const FULL_HEIGHT = 844;

/** Makes sizes smaller on short screens, so that the day's times still fit between the title and the button. */
export function usePageScale() {
  const scale = Math.min(1, Math.max(0.7, useWindowDimensions().height / FULL_HEIGHT));
  return (size: number) => Math.round(size * scale);
}
