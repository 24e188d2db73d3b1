import { useEffect, type ComponentProps } from 'react';
import { Modal, View } from 'react-native';
import { useBackAction } from './back';
import { FrontSlot } from './inFront';
import type { ModalLayerProps } from './modalLayer';

let open = 0;

function hidePage(by: 1 | -1) {
  open += by;
  const page = document.getElementById('root');
  page?.toggleAttribute('inert', open > 0);
  if (open > 0) page?.setAttribute('aria-hidden', 'true');
  else page?.removeAttribute('aria-hidden');
}

/** What was last focused in the page, and all that it stands in. */
let path: HTMLElement[] = [];
document.addEventListener('focusin', ({ target }) => {
  const page = document.getElementById('root');
  if (!page?.contains(target as Node)) return;
  path = [];
  for (let part = target as HTMLElement | null; part && part !== page; part = part.parentElement) path.push(part);
});

/** The button that opened the layer may be gone, as one of a verse's toolbar: then what is next to it takes the focus. */
function returnFocus() {
  const [opener, ...around] = path;
  if (opener?.isConnected || document.activeElement !== document.body) return;
  around.find((part) => part.isConnected)?.querySelector<HTMLElement>('[tabindex="0"]')?.focus({ preventScroll: true });
}

/** A sheet moves with the mouse that drags it, so the button under the pointer would take the drag's end for a click. */
function ignoreDraggedClicks(): () => void {
  let from = { clientX: 0, clientY: 0 };
  const press = (event: PointerEvent) => {
    from = event;
  };
  const click = (event: MouseEvent) => {
    // Keys click, too, at no place: then `detail` is 0.
    const isDrag = event.detail > 0 && Math.hypot(event.clientX - from.clientX, event.clientY - from.clientY) > STILL_A_CLICK;
    if (isDrag) event.stopPropagation();
  };
  window.addEventListener('pointerdown', press, true);
  window.addEventListener('click', click, true);
  return () => {
    window.removeEventListener('pointerdown', press, true);
    window.removeEventListener('click', click, true);
  };
}

const STILL_A_CLICK = 10;

/**
 * As the `ref` of the layer's first view: there the focus begins, so that a screen reader says what has opened. A control
 * of a sheet would still be below the edge, and the browser scroll the sheet out of its place.
 */
function beginHere(view: unknown) {
  const element = view as HTMLElement | null;
  if (!element) {
    // The layer leaves the page. First the library tries to give the focus back to the opener.
    setTimeout(returnFocus);
    return;
  }
  element.tabIndex = -1;
  element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
}

/** A see-through layer over the whole app; what lies behind is out of reach. The back action calls `onClose`. */
export function ModalLayer({ visible, onClose, label, children }: ModalLayerProps) {
  // Not by the modal's `onRequestClose`: that would take the same key press once more, for the layer below.
  useBackAction(onClose, visible);
  useEffect(() => {
    if (!visible) return;
    hidePage(1);
    const stopIgnoring = ignoreDraggedClicks();
    return () => {
      hidePage(-1);
      stopIgnoring();
    };
  }, [visible]);

  const named = { 'aria-label': label } as ComponentProps<typeof Modal>;
  return (
    <Modal {...named} visible={visible} transparent animationType="none">
      <View ref={beginHere} />
      {children}
      <FrontSlot />
    </Modal>
  );
}
