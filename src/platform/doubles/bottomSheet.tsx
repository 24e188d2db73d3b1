import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { FlatList, ScrollView, TextInput, View } from 'react-native';
import type { BottomSheetBackdropProps, BottomSheetProps } from '@gorhom/bottom-sheet';

type Methods = { snapToIndex: (index: number) => void; close: () => void };

let comesByItself = true;

/** As on a busy phone: new sheets stay below the screen's edge until somebody moves them. */
export function stallSheets(areStalled: boolean): void {
  comesByItself = !areStalled;
}

/** The library's sheet without its movements: it is where it should be at once. */
export default function Sheet(props: BottomSheetProps & { ref?: Ref<Methods> }) {
  const { ref, index = 0, handleComponent: Handle, backdropComponent: Backdrop, onAnimate, onChange, onClose, children } = props;
  const [isUp, setUp] = useState(comesByItself);
  const isMeasured = useRef(false);
  useEffect(() => {
    if (comesByItself) onAnimate?.(-1, index, 0, 0);
    const timer = setTimeout(() => (isMeasured.current = true));
    return () => clearTimeout(timer);
    // eslint-disable-next-line react-hooks/exhaustive-deps -- A sheet comes up once.
  }, []);
  useImperativeHandle(ref, () => ({
    snapToIndex: (next) => {
      // The library's sheet does nothing before its layout.
      if (!isUp && !isMeasured.current) return;
      setUp(true);
      onChange?.(next, 0, 0);
    },
    close: () => onClose?.(),
  }));
  const place = { animatedIndex: { value: 0 }, animatedPosition: { value: 0 } } as unknown as BottomSheetBackdropProps;
  return (
    <View>
      {Backdrop && <Backdrop {...place} />}
      <View style={{ display: isUp ? 'flex' : 'none' }}>
        {Handle && <Handle {...place} />}
        {children}
      </View>
    </View>
  );
}

export { FlatList as BottomSheetFlatList, ScrollView as BottomSheetScrollView, TextInput as BottomSheetTextInput };
