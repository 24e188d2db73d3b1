import type { FusedOrientation, HeadingUpdate } from '../headingReports';

export type { FusedOrientation, HeadingUpdate } from '../headingReports';

const listeners = new Set<(update: HeadingUpdate) => void>();

/** The phone's compass: a test turns the phone, and sees whether anybody looks. */
export const compass = {
  isListening: false,
  /** The device was built without one. */
  isMissing: false,
  place: null as { latitude: number; longitude: number } | null,
  turn(heading: number, accuracy = 5, times = 1) {
    if (!compass.isListening) return;
    for (let count = 0; count < times; count++) for (const listener of [...listeners]) listener({ heading, accuracy });
  },
};

export const fusedOrientation: FusedOrientation = {
  isAvailable: () => true,
  async startListening() {
    compass.isListening = !compass.isMissing;
    return compass.isListening;
  },
  stopListening() {
    compass.isListening = false;
  },
  getHeading: () => null,
  addListener(listener) {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  },
  setPlace(place) {
    compass.place = place;
  },
};
