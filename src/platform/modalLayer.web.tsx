import { useEffect, type ComponentProps } from 'react';
import { Modal } from 'react-native';
import { useBackAction } from './back';
import type { ModalLayerProps } from './modalLayerTypes';

let open = 0;

function hidePage(by: 1 | -1) {
  open += by;
  const page = document.getElementById('root');
  page?.toggleAttribute('inert', open > 0);
  if (open > 0) page?.setAttribute('aria-hidden', 'true');
  else page?.removeAttribute('aria-hidden');
}

/** A see-through layer over the whole app; what lies behind is out of reach. The back action calls `onClose`. */
export function ModalLayer({ visible, onClose, label, children }: ModalLayerProps) {
  // The modal's own listener would take the same key press once more, for the layer below.
  useBackAction(onClose, visible);
  useEffect(() => {
    if (!visible) return;
    hidePage(1);
    return () => hidePage(-1);
  }, [visible]);

  const named = { 'aria-label': label } as ComponentProps<typeof Modal>;
  return (
    <Modal {...named} visible={visible} transparent animationType="none">
      {children}
    </Modal>
  );
}
