import { Dimensions, type ScaledSize, useWindowDimensions } from 'react-native';

/** In a window at least this wide the page stands as a phone of this size: assets/page.html knows them, too. */
const WIDE = 600;
const PHONE = { width: 430, height: 932 };

const screenIn = (window: ScaledSize): ScaledSize =>
  window.width < WIDE ? window : { ...window, width: PHONE.width, height: Math.min(window.height, PHONE.height) };

/** The size of the screen that the app has to itself, and by how much its texts are larger than usual. */
export const useScreenSize = () => screenIn(useWindowDimensions());

/** The screen's size at this moment, for what isn't drawn anew when it changes. */
export const readScreenSize = () => screenIn(Dimensions.get('window'));

/** What a `ModalLayer` covers on either side of the screen: nothing, for the page keeps it inside, too. */
export const useSideRoom = () => 0;
