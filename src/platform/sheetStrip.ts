/** A row inside a bottom sheet that scrolls sideways. A plain one stands still on the phone: the sheet takes the finger for itself. */
export { ScrollView as SheetStrip } from 'react-native-gesture-handler';
