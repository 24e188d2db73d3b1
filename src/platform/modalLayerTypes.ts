import type { ReactNode } from 'react';

export interface ModalLayerProps {
  visible: boolean;
  onClose: () => void;
  /** What a screen reader calls the layer; the phone reads its content instead. */
  label: string;
  children: ReactNode;
}
