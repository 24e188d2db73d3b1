import { centralAngle, toRadians } from './distance';
import { toDegrees } from './qiblaCalculations';

interface Point {
  latitude: number;
  longitude: number;
}

/** In radians; some 640 m on the earth. */
const TOO_NEAR = 0.0001;

/** The shortest way over the earth between two places, in `segments` equal steps; just the two where they hardly lie apart. */
export function computeGeodesicPoints(
  startLatitude: number,
  startLongitude: number,
  endLatitude: number,
  endLongitude: number,
  segments = 40,
): Point[] {
  const angle = centralAngle(startLatitude, startLongitude, endLatitude, endLongitude);
  if (angle < TOO_NEAR) {
    return [
      { latitude: startLatitude, longitude: startLongitude },
      { latitude: endLatitude, longitude: endLongitude },
    ];
  }
  const [lat1, lon1, lat2, lon2] = [startLatitude, startLongitude, endLatitude, endLongitude].map(toRadians) as [number, number, number, number];
  return Array.from({ length: segments + 1 }, (_, step) => {
    const part = step / segments;
    const fromStart = Math.sin((1 - part) * angle) / Math.sin(angle);
    const fromEnd = Math.sin(part * angle) / Math.sin(angle);
    const x = fromStart * Math.cos(lat1) * Math.cos(lon1) + fromEnd * Math.cos(lat2) * Math.cos(lon2);
    const y = fromStart * Math.cos(lat1) * Math.sin(lon1) + fromEnd * Math.cos(lat2) * Math.sin(lon2);
    const z = fromStart * Math.sin(lat1) + fromEnd * Math.sin(lat2);
    return { latitude: toDegrees(Math.atan2(z, Math.hypot(x, y))), longitude: toDegrees(Math.atan2(y, x)) };
  });
}
