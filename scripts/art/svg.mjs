// Small helpers for writing SVG as strings.

/** Numbers with at most two decimals keep the markup short and stable. */
export const n = (value) => String(Math.round(value * 100) / 100);

/** A list of attributes; entries without a value are left out. */
const attributes = (map) =>
  Object.entries(map)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([key, value]) => ` ${key}="${typeof value === 'number' ? n(value) : value}"`)
    .join('');

export const el = (name, map = {}, children = '') =>
  `<${name}${attributes(map)}>${Array.isArray(children) ? children.join('') : children}</${name}>`;

export const path = (d, map) => el('path', { d, ...map });
export const rect = (x, y, width, height, map) => el('rect', { x, y, width, height, ...map });
export const circle = (cx, cy, r, map) => el('circle', { cx, cy, r, ...map });
export const group = (map, children) => el('g', map, children);

/** Stops are [offset, colour, opacity?]. */
const stops = (list) =>
  list.map(([offset, colour, opacity]) =>
    el('stop', { offset, 'stop-color': colour, 'stop-opacity': opacity }),
  );

export const linear = (id, list, map = { x1: 0, y1: 0, x2: 0, y2: 1 }) =>
  el('linearGradient', { id, ...map }, stops(list));

export const radial = (id, list, map = {}) => el('radialGradient', { id, ...map }, stops(list));

export const document = (width, height, defs, body, viewBox = `0 0 ${width} ${height}`) =>
  el(
    'svg',
    { xmlns: 'http://www.w3.org/2000/svg', width, height, viewBox },
    [el('defs', {}, defs), ...[body].flat()],
  );

/** A repeatable random source, so that every build gives the same stars. */
export function seededRandom(seed) {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let t = state;
    t = Math.imul(t ^ (t >>> 15), t | 1);
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61);
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}
