import { useEffect, useEffectEvent } from 'react';
import { useCoachMarks } from '@/components/mosque/CoachMarks';
import { useLater } from '@/hooks/useLater';

const AT_REST_MS = 1500;
const AFTER_WELCOME_MS = 800;

/** Knows when each tip is due, though none is drawn: all that comes of it is a record that the user has found the search. */
export function useFinderTips(isMapInSight: boolean) {
  const { activeCoachMark, ready, trigger, dismiss } = useCoachMarks();
  const later = useLater();

  const pointToSearch = useEffectEvent(() => trigger('search'));
  useEffect(() => {
    if (!ready || !isMapInSight || activeCoachMark) return;
    const timer = setTimeout(() => pointToSearch(), AT_REST_MS);
    return () => clearTimeout(timer);
  }, [ready, isMapInSight, activeCoachMark]);

  return {
    activeCoachMark,
    onWelcomed: () => later.plan(AFTER_WELCOME_MS, () => trigger('search')),
    onSearchFocus: () => {
      dismiss('search');
      trigger('filter');
    },
    onDirections: () => trigger('navigate'),
  };
}
