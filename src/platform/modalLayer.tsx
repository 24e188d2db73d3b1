import type { ReactNode } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { FrontSlot } from './inFront';
import { useJustShown } from './justShown';

export interface ModalLayerProps {
  visible: boolean;
  onClose: () => void;
  /** What a screen reader calls the layer; the phone reads its content instead. */
  label: string;
  children: ReactNode;
}

/** A see-through layer over the whole app; what lies behind is out of reach. The back action calls `onClose`. */
export function ModalLayer({ visible, onClose, children }: ModalLayerProps) {
  return (
    <Modal
      visible={visible}
      transparent
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <DeafAtFirst>{children}</DeafAtFirst>
      <FrontSlot />
    </Modal>
  );
}

/** The second tap of a double tap on "Calculation Method" would choose one in the list that the first has opened. */
function DeafAtFirst({ children }: { children: ReactNode }) {
  const isJustShown = useJustShown();
  return (
    <View onStartShouldSetResponderCapture={isJustShown} style={styles.layer}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ layer: { flex: 1 } });
