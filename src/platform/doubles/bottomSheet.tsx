import { useImperativeHandle, type Ref } from 'react';
import { FlatList, ScrollView, TextInput, View } from 'react-native';
import type { BottomSheetBackdropProps, BottomSheetProps } from '@gorhom/bottom-sheet';

type Methods = { snapToIndex: (index: number) => void; close: () => void };

/** The library's sheet without its movements: it is where it should be at once. */
export default function Sheet(props: BottomSheetProps & { ref?: Ref<Methods> }) {
  const { ref, handleComponent: Handle, backdropComponent: Backdrop, onChange, onClose, children } = props;
  useImperativeHandle(ref, () => ({
    snapToIndex: (index) => onChange?.(index, 0, 0),
    close: () => onClose?.(),
  }));
  const place = { animatedIndex: { value: 0 }, animatedPosition: { value: 0 } } as unknown as BottomSheetBackdropProps;
  return (
    <View>
      {Backdrop && <Backdrop {...place} />}
      {Handle && <Handle {...place} />}
      {children}
    </View>
  );
}

export { FlatList as BottomSheetFlatList, ScrollView as BottomSheetScrollView, TextInput as BottomSheetTextInput };
