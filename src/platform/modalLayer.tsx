import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { FrontSlot } from './inFront';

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

const DEAF_MS = 500;

/**
 * Keeps touches from a layer that has just come up: they were meant for what lay there before. The second tap of a double tap on
 * "Calculation Method" would choose one.
 */
function DeafAtFirst({ children }: { children: ReactNode }) {
  const shownAt = useRef(0);
  useLayoutEffect(() => {
    shownAt.current = Date.now();
  }, []);
  return (
    <View onStartShouldSetResponderCapture={() => Math.abs(Date.now() - shownAt.current) < DEAF_MS} style={styles.layer}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ layer: { flex: 1 } });
