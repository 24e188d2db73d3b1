import type { Vector } from './motion';

const toRadians = (degrees: number) => (degrees * Math.PI) / 180;

/** Tells which way is up, in the phone's own directions: x to its right, y to its top, z out of its screen. */
export function watchGravity(onReading: (reading: Vector) => void): () => void {
  // From the phone's position in space, which also drives the compass: one source, and no second permission.
  const read = ({ beta, gamma }: DeviceOrientationEvent) => {
    if (beta === null || gamma === null) return;
    const [toTop, toSide] = [toRadians(beta), toRadians(gamma)];
    onReading({ x: -Math.cos(toTop) * Math.sin(toSide), y: Math.sin(toTop), z: Math.cos(toTop) * Math.cos(toSide) });
  };
  addEventListener('deviceorientationabsolute', read);
  return () => removeEventListener('deviceorientationabsolute', read);
}

/** Browsers don't tell the magnetic field. */
export const watchMagneticField = (_onReading: (reading: Vector) => void) => () => {};
