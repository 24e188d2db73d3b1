import { useEffect, useEffectEvent, useState, type ComponentType } from 'react';
import { useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { withTimeout } from '@/utils/withTimeout';
import type { ShareImageSheetProps } from './types';

export type { ShareImageContent } from './types';

const load = () => import('./ShareImageSheet');

/** The share sheet, which is loaded when it is first opened. */
export function ShareImageSheet(props: ShareImageSheetProps) {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const [Sheet, setSheet] = useState<ComponentType<ShareImageSheetProps>>();
  const isWanted = props.visible && !Sheet;
  // A browser that has just lost its network can't load the sheet; the next press tries again.
  const giveUp = useEffectEvent(() => {
    showToast(t('toasts.shareError'), 'error');
    props.onClose();
  });
  useEffect(() => {
    if (!isWanted) return;
    load().then((module) => setSheet(() => module.ShareImageSheet), () => giveUp());
  }, [isWanted]);
  return Sheet && <Sheet {...props} />;
}

/** Right after the very first start the photos are still on their way. */
const PHOTO_LIMIT_MS = 1000;

/** A photo for the next card, another each time; undefined while there is none. */
export async function pickSharePhoto(): Promise<string | undefined> {
  try {
    const { getRandomPhotoUri, initSharePhotos } = await import('@/services/sharePhotoCache');
    const photo = getRandomPhotoUri();
    if (photo) return photo;
    await withTimeout(initSharePhotos(), PHOTO_LIMIT_MS, 'No photo yet');
    return getRandomPhotoUri() ?? undefined;
  } catch {
    return undefined;
  }
}
