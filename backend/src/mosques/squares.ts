import type { Position } from './mosques.ts';

/**
 * The earth in squares of 0.1 degrees. The service is asked for whole ones, so nobody's exact
 * position leaves the backend.
 */
const SQUARES_A_DEGREE = 10;
const AROUND_THE_EARTH = 360 * SQUARES_A_DEGREE;
const METRES_A_DEGREE = 111_000;

const nameOf = (row: number, column: number) =>
  `${row}:${(((column + AROUND_THE_EARTH / 2) % AROUND_THE_EARTH) + AROUND_THE_EARTH) % AROUND_THE_EARTH}`;

const index = (degrees: number) => Math.floor(degrees * SQUARES_A_DEGREE);

export const squareOf = ({ latitude, longitude }: Position) => nameOf(index(latitude), index(longitude));

export function squaresAround({ latitude, longitude }: Position, radius: number): string[] {
  const north = radius / METRES_A_DEGREE;
  // Near the poles a metre is many degrees; nobody looks for a mosque there.
  const east = north / Math.max(0.1, Math.cos((latitude * Math.PI) / 180));
  const squares = new Set<string>();
  for (let row = index(latitude - north); row <= index(latitude + north); row++) {
    for (let column = index(longitude - east); column <= index(longitude + east); column++) {
      squares.add(nameOf(row, column));
    }
  }
  return [...squares];
}

/** South, west, north and east, as the service wants them. */
export function bordersOf(square: string): string {
  const [row = 0, column = 0] = square.split(':').map(Number);
  const west = column - AROUND_THE_EARTH / 2;
  return [row, west, row + 1, west + 1].map((edge) => edge / SQUARES_A_DEGREE).join(',');
}
