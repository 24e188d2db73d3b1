/** A text field inside a bottom sheet, which makes way for the keyboard while it is used. */
export { BottomSheetTextInput as SheetTextInput } from '@gorhom/bottom-sheet';
