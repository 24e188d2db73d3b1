import type { Vector } from '../motion';

function sensor() {
  const listeners = new Set<(reading: Vector) => void>();
  return {
    watch: (onReading: (reading: Vector) => void) => {
      listeners.add(onReading);
      return () => void listeners.delete(onReading);
    },
    /** Returns how many listened. */
    read: (x: number, y: number, z: number) => {
      for (const listener of [...listeners]) listener({ x, y, z });
      return listeners.size;
    },
  };
}

export const gravity = sensor();
export const magneticField = sensor();

export const watchGravity = gravity.watch;
export const watchMagneticField = magneticField.watch;
