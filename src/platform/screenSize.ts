import { Dimensions, type ScaledSize, useWindowDimensions } from 'react-native';

/** On a tablet lines would be too long to read, and a row's two ends too far apart. */
export const WIDEST = 600;

const screenIn = (window: ScaledSize): ScaledSize => (window.width > WIDEST ? { ...window, width: WIDEST } : window);

/** The size of the screen that the app has to itself, and by how much its texts are larger than usual. */
export const useScreenSize = () => screenIn(useWindowDimensions());

/** The screen's size at this moment, for what isn't drawn anew when it changes. */
export const readScreenSize = () => screenIn(Dimensions.get('window'));

/** What a wide window has left on either side of the screen: a `ModalLayer` covers that, too. */
export const useSideRoom = () => Math.max(0, useWindowDimensions().width - WIDEST) / 2;
