/** A text field inside a bottom sheet; here the browser makes way for the keyboard. */
export { TextInput as SheetTextInput } from 'react-native';
