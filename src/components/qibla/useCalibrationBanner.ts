import { useEffect, useState } from 'react';
import type { HeadingAccuracy } from '@/utils/qiblaCalculations';

const PATIENCE_MS = 3000;

/** Shows the calibration banner when the compass stays poor; once dismissed, not before it has been better. */
export function useCalibrationBanner(level: HeadingAccuracy['level'], isReady: boolean) {
  const [isVisible, setVisible] = useState(false);
  const [isDismissed, setDismissed] = useState(false);
  const isGood = level === 'high' || level === 'medium';
  if (isReady && isGood && isDismissed) setDismissed(false);

  const isDue = isReady && level === 'low' && !isDismissed;
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(() => setVisible(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isDue]);

  return {
    isVisible,
    show() {
      setDismissed(false);
      setVisible(true);
    },
    dismiss() {
      setDismissed(true);
      setVisible(false);
    },
  };
}
