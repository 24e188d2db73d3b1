import type { ReactNode } from 'react';
import { Modal } from 'react-native';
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
      {children}
      <FrontSlot />
    </Modal>
  );
}
