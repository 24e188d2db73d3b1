import { useLocation } from '@/contexts/LocationContext';
import { askLocationPermission, readLocationPermission } from '@/platform/location';
import { useHomeNavigation } from './useHomeNavigation';

/** Asks for the location first. Without it the finder still searches, lists favourites and shows a chosen city's mosques. */
export function useMosqueFinder() {
  const { navigate } = useHomeNavigation();
  const { switchToGps } = useLocation();

  return async () => {
    try {
      const { status } = await readLocationPermission();
      // The prayer times follow the phone too; to find it can take a while.
      if (status !== 'granted' && (await askLocationPermission()).status === 'granted') void switchToGps();
    } catch {
      // The finder itself tells what it lacks.
    }
    navigate('MosqueFinder');
  };
}
