// The sheet that the scenes are painted on: it collects paints and filters while parts are drawn.

import { document, el, linear, n, radial, rect, seededRandom } from '../svg.mjs';

export const WIDTH = 1080;
export const HEIGHT = 1920;

const USER = { gradientUnits: 'userSpaceOnUse' };

/** `seed` fixes all that is left to chance. */
export function createCanvas(seed) {
  const defs = [];
  const random = seededRandom(seed);
  const define = (make) => {
    const id = `d${defs.length}`;
    defs.push(make(id));
    return `url(#${id})`;
  };
  return {
    random,
    between: (low, high) => low + random() * (high - low),
    pick: (list) => list[Math.floor(random() * list.length)],
    define,
    /** A gradient from `from` down to `to`; stops are [offset, colour, opacity?]. */
    down: (stops, from, to) => define((id) => linear(id, stops, { x1: 0, y1: from, x2: 0, y2: to, ...USER })),
    across: (stops) => define((id) => linear(id, stops, { x1: 0, y1: 0, x2: 1, y2: 0 })),
    round: (stops, map) => define((id) => radial(id, stops, map)),
    blur: (x, y = x) =>
      define((id) =>
        el('filter', { id, x: '-20%', y: '-20%', width: '140%', height: '140%' }, el('feGaussianBlur', { stdDeviation: `${n(x)} ${n(y)}` })),
      ),
    mask: (content) => define((id) => el('mask', { id, maskUnits: 'userSpaceOnUse', x: 0, y: 0, width: WIDTH, height: HEIGHT }, content)),
    finish: (body) => document(WIDTH, HEIGHT, defs, body),
  };
}

export const everywhere = (fill, map) => rect(0, 0, WIDTH, HEIGHT, { fill, ...map });

/** Smooth noise between -1 and 1 for any x, finer with each octave. */
export function createNoise(random, octaves = 4) {
  const values = Array.from({ length: 512 }, () => random() * 2 - 1);
  const at = (x) => {
    const cell = Math.floor(x);
    const t = x - cell;
    const ease = t * t * (3 - 2 * t);
    return values[((cell % 512) + 512) % 512] * (1 - ease) + values[(((cell + 1) % 512) + 512) % 512] * ease;
  };
  return (x) => {
    let sum = 0;
    let weight = 0;
    for (let octave = 0; octave < octaves; octave += 1) {
      sum += at(x * 2 ** octave + octave * 37) / 2 ** octave;
      weight += 1 / 2 ** octave;
    }
    return sum / weight;
  };
}

/** The colour between two, `share` of the way. */
export function mix(from, to, share) {
  const channels = (colour) => [1, 3, 5].map((start) => parseInt(colour.slice(start, start + 2), 16));
  const end = channels(to);
  return `#${channels(from)
    .map((value, index) => Math.round(value + (end[index] - value) * share).toString(16).padStart(2, '0'))
    .join('')}`;
}
