import { useEffect, useEffectEvent, useState, type ComponentType } from 'react';
import type { ShareImageSheetProps } from './types';

export type { ShareImageContent } from './types';

/** The share sheet, which is loaded when it is first opened. */
export function ShareImageSheet(props: ShareImageSheetProps) {
  const [Sheet, setSheet] = useState<ComponentType<ShareImageSheetProps>>();
  const isWanted = props.visible && !Sheet;
  // A browser that has just lost its network can't load it; the next press tries again.
  const giveUp = useEffectEvent(() => props.onClose());
  useEffect(() => {
    if (!isWanted) return;
    import('./ShareImageSheet').then((module) => setSheet(() => module.ShareImageSheet), () => giveUp());
  }, [isWanted]);
  return Sheet && <Sheet {...props} />;
}
