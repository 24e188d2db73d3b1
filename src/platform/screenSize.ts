import { Dimensions, useWindowDimensions } from 'react-native';

/** The size of the screen that the app has to itself, and by how much its texts are larger than usual. */
export const useScreenSize = useWindowDimensions;

/** The same at this moment. */
export const readScreenSize = () => Dimensions.get('window');
