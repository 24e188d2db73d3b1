// No screen leads here: see "On no screen" in docs/lookup.md.
import { useEffect, useState } from 'react';
import { useQiblaContext } from '@/contexts/QiblaContext';
import { askLocationPermission, getCurrentPosition } from '@/platform/location';
import { addHeadingListener, setHeadingPlace, startListening, stopListening } from '@/services/fusedOrientation';
import { distanceToKaaba, failureText } from '@/services/qiblaKeeper';
import {
  calculateQiblaDirection,
  getMagneticDeclination,
  type HeadingAccuracy,
  lowPassFilterAngle,
  normalizeAngle,
} from '@/utils/qiblaCalculations';

export interface QiblaReading {
  /** Degrees from where the phone points to the Qibla. */
  qiblaDirection: number;
  compassHeading: number;
  qiblaFromNorth: number;
  accuracy: HeadingAccuracy['level'];
  /** In whole kilometres. */
  distance: number;
  magneticHeading: number;
  trueHeading: number;
}

interface Way {
  latitude: number;
  longitude: number;
  qiblaFromNorth: number;
  distance: number;
  debugInfo: string;
}

function describe(latitude: number, longitude: number, bearing: number, distance: number, isKept: boolean): string {
  const lines = [
    `Konum: ${latitude.toFixed(4)}°N, ${longitude.toFixed(4)}°E`,
    `Kıble: ${bearing.toFixed(1)}°`,
    `Mesafe: ${distance} km`,
  ];
  return [...lines, ...(isKept ? ["(Cache'ten)"] : [])].join('\n');
}

const grade = (degrees: number): HeadingAccuracy['level'] =>
  degrees < 0 || degrees >= 900 ? 'unknown' : degrees <= 5 ? 'high' : degrees <= 15 ? 'medium' : 'low';

/** The Qibla as seen from the phone, wherever it turns. */
export function useQibla() {
  const { isReady, qiblaData: kept } = useQiblaContext();
  const [way, setWay] = useState<Way | null>(null);
  const [hasPermission, setHasPermission] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const [isLoading, setLoading] = useState(true);
  const [qiblaData, setQiblaData] = useState<QiblaReading | null>(null);
  const isDone = way !== null;

  useEffect(() => {
    if (isDone) return;
    let isClosed = false;
    const findWay = async (): Promise<Way> => {
      if (isReady && kept) {
        const { userLat: latitude, userLng: longitude, qiblaFromNorth, distance } = kept;
        return { latitude, longitude, qiblaFromNorth, distance, debugInfo: describe(latitude, longitude, qiblaFromNorth, distance, true) };
      }
      const position = await getCurrentPosition();
      const bearing = calculateQiblaDirection(position.latitude, position.longitude);
      const distance = distanceToKaaba(position);
      return { ...position, qiblaFromNorth: bearing, distance, debugInfo: describe(position.latitude, position.longitude, bearing, distance, false) };
    };
    (async () => {
      const { status } = await askLocationPermission();
      if (isClosed) return;
      if (status !== 'granted') throw new Error('Konum izni gerekli');
      setHasPermission(true);
      const found = await findWay();
      if (isClosed) return;
      setWay(found);
      setError(null);
      setQiblaData({
        qiblaDirection: 0,
        compassHeading: 0,
        qiblaFromNorth: found.qiblaFromNorth,
        accuracy: 'unknown',
        distance: found.distance,
        magneticHeading: 0,
        trueHeading: 0,
      });
      setLoading(false);
    })().catch((reason) => {
      if (isClosed) return;
      setError(failureText(reason));
      setLoading(false);
    });
    return () => {
      isClosed = true;
    };
  }, [isDone, isReady, kept]);

  useEffect(() => {
    if (!way) return;
    const { latitude, longitude, qiblaFromNorth, distance } = way;
    const declination = getMagneticDeclination(latitude, longitude);
    let filter = { sin: 0, cos: 1, angle: 0 };
    setHeadingPlace(way);
    const subscription = addHeadingListener(({ heading, accuracy }) => {
      filter = lowPassFilterAngle(heading, filter.sin, filter.cos, filter.angle);
      setQiblaData({
        qiblaDirection: normalizeAngle(qiblaFromNorth - filter.angle),
        compassHeading: filter.angle,
        qiblaFromNorth,
        accuracy: grade(accuracy),
        distance,
        magneticHeading: normalizeAngle(heading - declination),
        trueHeading: heading,
      });
    });
    void startListening().then((hasStarted) => {
      if (!hasStarted) setError('Pusula başlatılamadı: Bilinmeyen hata');
    });
    return () => {
      stopListening();
      subscription?.remove();
    };
  }, [way]);

  return { qiblaData, isLoading, error, hasPermission, isAvailable: true, debugInfo: way?.debugInfo ?? '' };
}
