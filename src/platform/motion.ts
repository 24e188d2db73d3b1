import { Accelerometer, Magnetometer } from 'expo-sensors';

export interface Vector {
  x: number;
  y: number;
  z: number;
}

const GRAVITY_INTERVAL_MS = 100;
const FIELD_INTERVAL_MS = 200;

type Watch = (onReading: (reading: Vector) => void) => () => void;

const watching = (sensor: typeof Accelerometer | typeof Magnetometer, interval: number): Watch => (onReading) => {
  // All who watch a sensor share its interval: whoever comes later must not slow down the compass.
  if (!sensor.hasListeners()) sensor.setUpdateInterval(interval);
  const subscription = sensor.addListener(({ x, y, z }) => onReading({ x, y, z }));
  return () => subscription.remove();
};

/** Tells which way is up, in the phone's own directions: x to its right, y to its top, z out of its screen. */
export const watchGravity = watching(Accelerometer, GRAVITY_INTERVAL_MS);

/** The magnetic field around the phone in microtesla, in the same directions. */
export const watchMagneticField = watching(Magnetometer, FIELD_INTERVAL_MS);
