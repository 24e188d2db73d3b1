import { Dimensions, useWindowDimensions } from 'react-native';

/** The size of the screen that the app has to itself, and by how much its texts are larger than usual. */
export const useScreenSize = useWindowDimensions;

/** The screen's size at this moment, for what isn't drawn anew when it changes. */
export const readScreenSize = () => Dimensions.get('window');
