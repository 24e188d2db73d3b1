import { model } from 'geomagnetism';

interface Place {
  latitude: number;
  longitude: number;
}

/** The earth's magnetic field at a place; strengths in microtesla. */
export interface MagneticField {
  /** Degrees from true to magnetic north, east positive. */
  declination: number;
  horizontal: number;
  down: number;
  strength: number;
}

const NANOTESLA = 1000;

/** By the World Magnetic Model, today. After its last year it goes on with the changes of that time. */
export function magneticFieldAt({ latitude, longitude }: Place): MagneticField {
  const { decl, h, z, f } = model(new Date(), { allowOutOfBoundsModel: true }).point([latitude, longitude]);
  if (!Number.isFinite(decl) || !(f > 0)) throw new Error('The magnetic model has no answer');
  return { declination: decl, horizontal: h / NANOTESLA, down: z / NANOTESLA, strength: f / NANOTESLA };
}
