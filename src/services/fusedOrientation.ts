import { fusedOrientation, type HeadingUpdate } from '@/platform/fusedOrientation';
import type { Coordinates } from '@/platform/location';

// A compass that fails is a compass that isn't there: none of these ever throws.

function guarded<Result>(ask: () => Result, otherwise: Result): Result {
  try {
    return ask();
  } catch {
    return otherwise;
  }
}

export const isModuleAvailable = () => fusedOrientation !== null;

export const isAvailable = () => guarded(() => fusedOrientation?.isAvailable() ?? false, false);

export async function startListening(interval = 20): Promise<boolean> {
  try {
    return (await fusedOrientation?.startListening(interval)) ?? false;
  } catch {
    return false;
  }
}

export const stopListening = () => guarded(() => fusedOrientation?.stopListening(), undefined);

export const getHeading = () => guarded(() => fusedOrientation?.getHeading() ?? null, null);

export const addHeadingListener = (listener: (update: HeadingUpdate) => void) =>
  guarded(() => fusedOrientation?.addListener(listener) ?? null, null);

/** Needed before any heading comes: true north and the compass's accuracy depend on it. */
export const setHeadingPlace = (place: Coordinates) => guarded(() => fusedOrientation?.setPlace(place), undefined);
