import { createContext, type ReactNode, use, useState } from 'react';
import { useStore } from 'zustand';
import { useEachOpening } from '@/hooks/useEachOpening';
import { createPlaceKeeper, type PlaceState } from '@/services/placeKeeper';

export type { GpsSwitch, SelectedPlace } from '@/services/placeKeeper';
export type { LocationSettings, LocationSource, UserLocation } from '@/services/placeRecord';

type PlaceKeeper = ReturnType<typeof createPlaceKeeper>;

export type LocationContextValue = PlaceState & Omit<PlaceKeeper, 'store' | 'follow'>;

const LocationContext = createContext<LocationContextValue | null>(null);

export function LocationProvider({ children }: { children: ReactNode }) {
  const [{ store, follow, ...operations }] = useState(createPlaceKeeper);
  const state = useStore(store);

  useEachOpening(() => void follow());

  return <LocationContext value={{ ...state, ...operations }}>{children}</LocationContext>;
}

export function useLocation(): LocationContextValue {
  const value = use(LocationContext);
  if (!value) throw new Error('useLocation must be used within LocationProvider');
  return value;
}
