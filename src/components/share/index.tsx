import { lazy, Suspense, useState } from 'react';
import type { ShareImageSheetProps } from './types';

export type { ShareImageContent } from './types';

const Sheet = lazy(() => import('./ShareImageSheet'));

/** The share sheet, which is loaded when it is first opened. */
export function ShareImageSheet(props: ShareImageSheetProps) {
  const [isWanted, setWanted] = useState(false);
  if (props.visible && !isWanted) setWanted(true);
  return (
    isWanted && (
      <Suspense fallback={null}>
        <Sheet {...props} />
      </Suspense>
    )
  );
}
