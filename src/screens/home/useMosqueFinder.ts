import { useLocation } from '@/contexts/LocationContext';
import { askLocationPermission, readLocationPermission } from '@/platform/location';
import { useHomeNavigation } from './useHomeNavigation';

/** Opens the finder and asks for the location. Without it the finder still searches, lists favourites and shows a chosen city's mosques. */
export function useMosqueFinder() {
  const { navigate } = useHomeNavigation();
  const { switchToGps } = useLocation();

  const askForPlace = async () => {
    const { status } = await readLocationPermission();
    // Once allowed, the prayer times follow the phone, too.
    if (status !== 'granted' && (await askLocationPermission()).status === 'granted') await switchToGps();
  };

  return () => {
    // A browser's question stays open for as long as nobody answers: the finder doesn't wait for it.
    navigate('MosqueFinder');
    // The finder itself says what failed.
    askForPlace().catch(() => undefined);
  };
}
