import { useScreenSize } from '@/platform/screenSize';
import { clamp } from '@/utils/clamp';

/** The height that the sizes of the page are meant for. */
const FULL_HEIGHT = 844;

/** Makes sizes smaller on short screens, so that the day's times still fit between the title and the button. */
export function usePageScale() {
  const scale = clamp(useScreenSize().height / FULL_HEIGHT, 0.7, 1);
  return (size: number) => Math.round(size * scale);
}
