import { Modal } from 'react-native';
import type { ModalLayerProps } from './modalLayerTypes';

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
      {children}
    </Modal>
  );
}
