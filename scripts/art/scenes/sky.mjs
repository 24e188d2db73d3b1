/*
 * Draws the parts of a sky, from plain gradients and lights to clouds, birds and falling flakes,
 * and returns each as a string of SVG markup. The canvas `c` supplies gradients, filters and
 * masks, which the shapes take as attributes, and the chance that scatters them. SVG paints in
 * order, so a halo is listed before the disc it surrounds. The scattered parts draw from
 * `c.random`; if that source is seeded, one draw more or less changes all that is drawn after it.
 */
import { circle, el, group, n, path, rect } from '../svg.mjs';
import { createNoise, everywhere, HEIGHT, WIDTH } from './canvas.mjs';

/** From the top down to `to`; the colours are spread evenly. */
export function sky(c, colours, to = HEIGHT) {
  // Three colours land at 0, 0.5 and 1. At least two are needed, as one alone would divide 0 by 0.
  return everywhere(c.down(colours.map((colour, index) => [n(index / (colours.length - 1)), colour]), 0, to));
}

export function glow(c, x, y, radius, colour, opacity = 0.6) {
  // An opacity of 0.6 falls to 0.252 at 35% of the radius, to 0.06 at 70% and to nothing at the
  // edge, so the circle shows no rim.
  const light = c.round([[0, colour, opacity], [0.35, colour, opacity * 0.42], [0.7, colour, opacity * 0.1], [1, colour, 0]]);
  return circle(x, y, radius, { fill: light });
}

export const sun = (c, x, y, radius, colour = '#fff3cf', halo = '#ffc46b') =>
  [glow(c, x, y, radius * 9, halo, 0.55), glow(c, x, y, radius * 2.6, colour, 0.8), circle(x, y, radius, { fill: colour })].join('');

export function crescent(c, x, y, radius, turn = 160) {
  // Two circles that meet in the horns.
  const horn = radius * 0.94;
  // The horns lie on the disc's own circle: a radius of 100 puts them 94 above and below the
  // centre and 34.12 to its right.
  const back = n(Math.sqrt(radius ** 2 - horn ** 2));
  // The long outer arc runs round the left side and the flatter inner one returns between the
  // horns. Its radius is 1.02 times half their distance, since an arc cannot span more than its
  // diameter. The lit side faces left until `turn` rotates it.
  const shape = `M${back} ${-n(horn)}A${radius} ${radius} 0 1 0 ${back} ${n(horn)}A${n(horn * 1.02)} ${n(horn * 1.02)} 0 0 1 ${back} ${-n(horn)}Z`;
  return [
    glow(c, x, y, radius * 7, '#cfe4ff', 0.3),
    group({ transform: `translate(${x} ${y}) rotate(${turn})` }, path(shape, { fill: '#fdf6df' })),
  ].join('');
}

export function fullMoon(c, x, y, radius, colour = '#fbf4df') {
  const seas = Array.from({ length: 9 }, () => {
    const angle = c.random() * Math.PI * 2;
    // At most 0.62 of the radius away and 0.3 wide, a spot ends at 0.92 and stays on the disc.
    const away = c.random() * radius * 0.62;
    return circle(x + away * Math.cos(angle), y + away * Math.sin(angle), c.between(0.1, 0.3) * radius, { fill: '#b9b6a6', opacity: 0.22 });
  });
  return [glow(c, x, y, radius * 5, '#dfe9ff', 0.34), circle(x, y, radius, { fill: colour }), group({ filter: c.blur(radius * 0.05) }, seas)].join('');
}

export function stars(c, to, count = 240) {
  return group(
    {},
    Array.from({ length: count }, () => {
      // The power draws stars upwards: 0.5 becomes about 0.44 of the height. The next line needs
      // `y` again, to dim stars near the lower edge to about 13%.
      const y = c.random() ** 1.2 * to;
      // The fifth power keeps big stars rare: a draw of 0.5 adds only 0.08 to the radius, a draw
      // near 1 adds 2.6.
      return circle(c.random() * WIDTH, y, 0.8 + c.random() ** 5 * 2.6, { fill: '#f2f6ff', opacity: n((0.25 + c.random() * 0.7) * (1 - y / (to * 1.15))) });
    }),
  );
}

/** Torn clouds between two heights: `cover` tells how much of the sky they take, `stretch` how flat they lie. */
export function clouds(c, from, to, colour, { cover = 0.5, opacity = 0.7, stretch = 3.4, size = 1 } = {}) {
  // Expects the form #rrggbb: '#ff8000' gives 1, 0.5 and 0.
  const [red, green, blue] = [1, 3, 5].map((start) => n(parseInt(colour.slice(start, start + 2), 16) / 255));
  // Written out below with `toFixed`, because a number given as an attribute is rounded to two
  // decimals and 0.0016 would become 0.
  const frequency = 0.0016 / size;
  // The matrix sets a flat colour and makes opacity from the noise alone. A cover of 0.5 gives 3.4
  // times the noise minus 1.7: clear up to 0.5, solid from about 0.79. More cover lowers both
  // limits.
  const filter = c.define((id) =>
    el('filter', { id, x: 0, y: 0, width: 1, height: 1, 'color-interpolation-filters': 'sRGB' }, [
      el('feTurbulence', { type: 'fractalNoise', baseFrequency: `${frequency.toFixed(5)} ${(frequency * stretch).toFixed(5)}`, numOctaves: 5, seed: Math.floor(c.random() * 900) }),
      el('feColorMatrix', { values: `0 0 0 0 ${red} 0 0 0 0 ${green} 0 0 0 0 ${blue} 3.4 0 0 0 ${n(-2.55 + cover * 1.7)}` }),
    ]),
  );
  // Fades the upper and lower 30% of the band, which would otherwise end in straight edges.
  const fade = c.down([[0, '#fff', 0], [0.3, '#fff', 1], [0.7, '#fff', 1], [1, '#fff', 0]], from, to);
  const mask = c.mask(rect(0, from, WIDTH, to - from, { fill: fade }));
  return group({ mask, opacity }, rect(0, from, WIDTH, to - from, { filter, fill: '#fff' }));
}

/** Curtains of northern light, brightest along their lower hem. */
export function aurora(c, y, colours, height = 620) {
  const curtains = colours.map((colour, index) => {
    const noise = createNoise(c.random, 3);
    const fill = c.round([[0, colour, 0.9], [1, colour, 0]], { cx: 0.5, cy: 1, r: 1 });
    const rays = [];
    for (let x = -60; x < WIDTH + 60; x += 9) {
      // Hem, length and brightness read the same noise at different places and paces, so they do
      // not rise and fall together. Rays 15 wide at steps of 9 overlap and leave no gaps.
      const hem = y + index * 90 + noise(x / 420) * 210;
      const length = height * (0.55 + 0.45 * noise(x / 60 + 90)) * (1 - index * 0.14);
      rays.push(rect(x, hem - length, 15, length, { fill, opacity: n(0.2 + 0.22 * (noise(x / 130 + 30) + 1)) }));
    }
    return group({ filter: c.blur(11, 26) }, rays);
  });
  return curtains.join('');
}

/** Beams that fall from a light above. */
export function beams(c, x, y, colour, { count = 9, spread = 70, lean = 0, length = 1900, opacity = 0.2 } = {}) {
  const fill = c.down([[0, colour, opacity], [0.75, colour, opacity * 0.25], [1, colour, 0]], y, y + length);
  const rays = Array.from({ length: count }, (_, index) => {
    // Each beam keeps to its own slice of the spread and strays over at most 0.6 of it. Nine beams
    // over 70 degrees start at -35, and the last stays below 32.
    const angle = (((index + c.random() * 0.6) / count - 0.5) * spread + lean) * (Math.PI / 180);
    const width = c.between(0.012, 0.05);
    const end = (turn) => `${n(x + length * Math.tan(angle + turn))} ${n(y + length)}`;
    return path(`M${x} ${y}L${end(-width)}L${end(width)}Z`, { fill });
  });
  return group({ filter: c.blur(12) }, rays);
}

export function birds(c, x, y, count, colour = '#1c2430') {
  const flock = Array.from({ length: count }, () => {
    const size = c.between(9, 20);
    // Two arcs of equal width make the wings; starting one `size` to the left puts their meeting
    // point in the middle.
    return `M${n(x + c.between(-150, 150) - size)} ${n(y + c.between(-70, 70))}q${n(size * 0.5)} ${n(-size * 0.6)} ${n(size)} 0q${n(size * 0.5)} ${n(-size * 0.6)} ${n(size)} 0`;
  });
  return path(flock.join(''), { fill: 'none', stroke: colour, 'stroke-width': 2.6, 'stroke-linecap': 'round', opacity: 0.75 });
}

export function falling(c, colour, count, { from = 0, to = HEIGHT, size = 4, slant } = {}) {
  const flakes = Array.from({ length: count }, () => {
    const x = c.random() * WIDTH;
    const y = c.between(from, to);
    // Squaring favours small flakes: a size of 4 gives radii from 0.64 to 4.
    const radius = c.between(0.4, 1) ** 2 * size;
    return slant
      ? path(`M${n(x)} ${n(y)}l${slant} ${n(-slant * 5)}`, { stroke: colour, 'stroke-width': n(radius * 0.4), opacity: 0.32 })
      : circle(x, y, radius, { fill: colour, opacity: n(c.between(0.3, 0.85)) });
  });
  return group({}, flakes);
}
