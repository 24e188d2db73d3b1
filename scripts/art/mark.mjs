// The app's mark: a great dome carried by half domes, between two minarets, under a crescent.
// Drawn around (0, 0) within 80 by 78 units; parts are kept apart by even gaps, so the
// mark also works in a single colour.

import { archPath } from './ottoman.mjs';
import { group, n, path } from './svg.mjs';

const GROUND = 37;

/** Half the mark's diagonal: a circle of this radius holds all of it. */
export const MARK_REACH = Math.hypot(40.5, 39);

/** A crescent that opens upwards, as on a dome's finial. */
function crescentPath(cy, radius, thickness) {
  const gap = 0.62;
  const x = radius * Math.sin(gap);
  const y = cy - radius * Math.cos(gap);
  const inner = radius - thickness / 2;
  return (
    `M${n(-x)} ${n(y)}A${n(radius)} ${n(radius)} 0 1 0 ${n(x)} ${n(y)}` +
    `A${n(inner)} ${n(inner)} 0 1 1 ${n(-x)} ${n(y)}Z`
  );
}

/** One outline for the whole minaret; `levels` are the tops of its balconies. */
function minaretPath(cx, width, levels) {
  const right = [];
  let half = width / 2;
  const eaves = half * 0.98;
  half *= 0.72;
  right.push([eaves, -23], [half, -23]);
  for (const level of levels) {
    const rail = width * 0.92;
    const next = Math.min(half / 0.84, width / 2);
    right.push([half, level], [rail, level], [rail, level + 2.1], [next, level + 2.1 + width * 0.75]);
    half = next;
  }
  right.push([half, GROUND]);
  const points = [...right, ...right.map(([x, y]) => [-x, y]).reverse()];
  return `M${n(cx)} -39L${points.map(([x, y]) => `${n(cx + x)} ${n(y)}`).join('L')}Z`;
}

/** A half dome seen from the side, leaning inwards on x = `wall`. */
const shoulderPath = (side, wall, width, top, base) =>
  `M${n(side * wall)} ${n(top)}A${n(width)} ${n(base - top)} 0 0 ${side > 0 ? 1 : 0} ${n(side * (wall + width))} ${n(base)}H${n(side * wall)}Z`;

const DOME = { radius: 20.5, height: 19.5, base: -1 };

/** The parts in full, for sizes from about 40 pixels up. */
function fineParts() {
  const front = 15.4;
  return {
    crescent: crescentPath(-30, 5.4, 3.2),
    dome: `M${-DOME.radius} ${DOME.base}A${DOME.radius} ${DOME.height} 0 0 1 ${DOME.radius} ${DOME.base}Z`,
    drum: `M-21.5 .5H21.5V5.6H-21.5Z${[-18, -13.5, -9, -4.5, 0, 4.5, 9, 13.5, 18]
      .map((x) => archPath(x, 4.9, 1.7 - Math.abs(x) * 0.03, 3.5))
      .join('')}`,
    crossing: `M-20.5 7.1H20.5V24.5H${n(front + 1.5)}A${n(front + 1.5)} ${n(front + 0.1)} 0 0 0 ${n(-front - 1.5)} 24.5H-20.5Z`,
    front: `M${-front} 24.5A${front} ${n(front - 1.4)} 0 0 1 ${front} 24.5Z`,
    shoulders: shoulderPath(-1, 22, 11.5, 10.5, 24.5) + shoulderPath(1, 22, 11.5, 10.5, 24.5),
    hall: `M-33.5 26H33.5V${GROUND}H-33.5Z${[-28.5, -22.5, -16.5, -10.5, 10.5, 16.5, 22.5, 28.5]
      .map((x) => archPath(x, GROUND - 2.9, 2.5, 5.2))
      .join('')}${archPath(0, GROUND, 8, 9)}`,
    minarets: minaretPath(-38, 3.7, [-14, -1]) + minaretPath(38, 3.7, [-14, -1]),
  };
}

/** The parts for a status bar: fewer and heavier. */
function boldParts() {
  return {
    crescent: crescentPath(-29, 7, 4.6),
    dome: 'M-21 3.4A21 21 0 0 1 21 3.4Z',
    hall: `M-28 19A13 12 0 0 1 -19 7.4H19A13 12 0 0 1 28 19V${GROUND}H-28Z${archPath(0, GROUND, 14, 18)}`,
    minarets: minaretPath(-36.5, 6.6, [-10]) + minaretPath(36.5, 6.6, [-10]),
  };
}

/** The mark in one colour. */
export function flatMark(colour, { bold = false } = {}) {
  const parts = bold ? boldParts() : fineParts();
  return path(Object.values(parts).join(''), { fill: colour, 'fill-rule': 'evenodd' });
}

/** The mark in full: pale glass with soft shading and a golden crescent. */
export function glassMark(paint) {
  const parts = fineParts();
  const { radius, height, base } = DOME;
  const ribs = [-0.8, -0.55, -0.28, 0, 0.28, 0.55, 0.8]
    .map((share) => {
      const rx = radius * Math.sin((share * Math.PI) / 2);
      const top = `M0 ${base - height}`;
      return rx ? `${top}A${n(Math.abs(rx))} ${height} 0 0 ${rx > 0 ? 1 : 0} ${n(rx)} ${base}` : `${top}V${base}`;
    })
    .join('');
  return group({ 'fill-rule': 'evenodd' }, [
    path(parts.minarets, { fill: paint.shaft }),
    path(parts.shoulders, { fill: paint.lower }),
    path(parts.crossing, { fill: paint.crossing }),
    path(parts.front, { fill: paint.front }),
    path(parts.dome, { fill: paint.dome }),
    path(ribs, { fill: 'none', stroke: paint.rib, 'stroke-width': 0.42 }),
    path(parts.drum, { fill: paint.body }),
    path(parts.hall, { fill: paint.body }),
    path(parts.crescent, { fill: paint.crescent }),
  ]);
}
