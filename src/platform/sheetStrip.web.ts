/** A row inside a bottom sheet that scrolls sideways. */
export { ScrollView as SheetStrip } from 'react-native';
