import { n, path } from './svg.mjs';

/** Low hills with a few far domes and minarets, no more than a breath of detail; painted with the picture's "far". */
export function farShore(y) {
  const hills = 'M0 0V-72C120 -90 190 -108 300 -98S470 -70 560 -74S760 -112 860 -104S1010 -78 1080 -82V0Z';
  const domes = [[38, -78, 26], [84, -74, 13], [1030, -80, 24], [986, -76, 12]]
    .map(([x, top, r]) => `M${x - r} ${top + 6}V${top}A${r} ${n(r * 0.86)} 0 0 1 ${x + r} ${top}v6Z`)
    .join('');
  const towers = [[6, -184], [70, -174], [1000, -176], [1062, -186]]
    .map(([x, top]) => `M${x - 2} -70V${top + 22}L${x} ${top}L${x + 2} ${top + 22}V-70Z`)
    .join('');
  return path(hills + domes + towers, { fill: 'url(#far)', transform: `translate(0 ${y})` });
}
