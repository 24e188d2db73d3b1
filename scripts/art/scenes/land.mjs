/*
 * Builds SVG markup for landscape parts such as hills, peaks, trees, dunes and water. A crest is a
 * function from x to a height on the sheet, where y grows downwards; hills are filled below it and
 * firs planted along it. The canvas `c` is shared state: paints, filters and masks are added to
 * its definitions, and its random sequence is used up as parts are drawn, so adding or reordering
 * calls changes the later shapes that depend on chance.
 */
import { circle, el, group, n, path, rect } from '../svg.mjs';
import { createNoise, HEIGHT, mix, WIDTH } from './canvas.mjs';

/** The line of a hill or a range: the height of its crest at any x. */
export function crest(c, y, rise, { width = 420, octaves = 4, sharp = false } = {}) {
  const noise = createNoise(c.random, octaves);
  // The sharp form folds the noise: where it crosses 0 the factor is 1.15 and gives a pointed
  // peak, where it reaches 1 or -1 the factor is -1.15 and gives a valley.
  return (x) => y - rise * (sharp ? 1.15 - Math.abs(noise(x / width)) * 2.3 : noise(x / width));
}

function outline(line, step = 12) {
  let d = `M-20 ${HEIGHT + 10}`;
  // With a step of 12 the last point falls at x = 1096, past the sheet's edge at 1080, so the
  // slanting close to x = 1100 stays out of view.
  for (let x = -20; x <= WIDTH + 20; x += step) d += `L${x} ${n(line(x))}`;
  return `${d}L${WIDTH + 20} ${HEIGHT + 10}Z`;
}

/** Land below its crest, from `top` at the crest to `bottom` some way down. */
export function hill(c, line, top, bottom, depth = 420) {
  // The smallest y is the highest point. The gradient starts there, so lower stretches of the
  // crest begin further into it.
  const highest = Math.min(...Array.from({ length: 60 }, (_, index) => line(index * 20)));
  return path(outline(line), { fill: c.down([[0, top], [1, bottom]], highest, highest + depth) });
}

/** Ranges one behind the other, paler the farther they are. */
export function ranges(c, { from, to, count, far, near, rise = 130, width = 420, sharp = false, fog }) {
  return Array.from({ length: count }, (_, index) => {
    // A single range counts as the nearest, which also avoids dividing by zero. Three ranges get
    // 0, 0.5 and 1, so a rise of 130 becomes 97.5, 130 and 162.5.
    const share = count > 1 ? index / (count - 1) : 1;
    const tone = mix(far, near, share);
    const line = crest(c, from + (to - from) * share, rise * (0.75 + share * 0.5), { width: width * (0.7 + share * 0.6), octaves: sharp ? 6 : 4, sharp });
    return hill(c, line, tone, fog ? mix(tone, fog, 0.65) : tone, 300);
  }).join('');
}

/** Points between two, off the straight line like broken rock. */
function jagged(c, [fromX, fromY], [toX, toY], wild, steps = 14) {
  return Array.from({ length: steps + 1 }, (_, index) => {
    const share = index / steps;
    // The remainder is 0 at the first and last index, so both ends stay exact and edges that share
    // a peak meet there.
    const off = index % steps ? c.between(-wild, wild) : 0;
    return [fromX + (toX - fromX) * share + off, fromY + (toY - fromY) * share + off * 0.35];
  });
}

const joined = (points) => points.map(([x, y]) => `${n(x)} ${n(y)}`).join('L');

/** A range under snow: every peak has its side in the light, on the left, and its side in the shade. */
export function snowyPeaks(c, y, rise, rock, snow, shade) {
  const foot = y + rise * 1.5;
  // Pairs of position across the sheet and size. Later peaks are painted over earlier ones, so the
  // order matters.
  const peaks = [[0.5, 1.15], [0.05, 0.85], [0.95, 0.9], [0.27, 1.3], [0.76, 1.45], [0.52, 0.72], [0.12, 0.5], [0.9, 0.52]];
  return peaks
    .map(([at, size]) => {
      // All peaks share one foot: for y = 900, rise = 400 and size 1 the foot is at 1500 and the
      // top near 800.
      const top = [at * WIDTH + c.between(-50, 50), foot - rise * 1.75 * size];
      const half = rise * 1.9 * size;
      const left = jagged(c, top, [top[0] - half, foot], 9);
      const right = jagged(c, top, [top[0] + half, foot], 9);
      const ridge = jagged(c, top, [top[0] + half * c.between(0.05, 0.3), foot], 20);
      // Keeps 6 to 9 of the 15 points, drawn anew on each call, so the borders of a cap end at
      // different heights.
      const snowline = (edge) => Math.round(edge.length * c.between(0.42, 0.6));
      // The snow reaches down in tongues.
      const cap = (edge, inner) => {
        const outer = edge.slice(0, snowline(edge));
        const middle = inner.slice(0, snowline(inner));
        const hem = jagged(c, outer.at(-1), middle.at(-1), 6, 7).map(([x, level], index) => [x, level + (index % 2 ? -1 : 1) * rise * 0.09 * size]);
        // `reverse` works in place, but `middle` is a slice, so the ridge keeps its order for the
        // second cap and the shaded face.
        return `M${joined([...outer, ...hem, ...middle.reverse()])}Z`;
      };
      const stone = c.down([[0, rock], [1, mix(rock, snow, 0.42)]], top[1], foot);
      return [
        path(`M${joined([...left].reverse())}L${joined(right)}Z`, { fill: stone }),
        path(cap(left, ridge), { fill: snow }),
        path(cap(right, ridge), { fill: mix(snow, shade, 0.3) }),
        path(`M${joined(ridge)}L${joined([...right].reverse())}Z`, { fill: shade, opacity: 0.34 }),
      ].join('');
    })
    .join('');
}

function conifer(x, y, height, random) {
  const tiers = 6;
  const half = height * 0.21;
  let left = '';
  let right = '';
  for (let tier = 1; tier <= tiers; tier += 1) {
    const level = y - height + (height * 0.94 * tier) / tiers;
    const reach = (half * tier) / tiers;
    right += `L${n(x + reach * (0.9 + random() * 0.25))} ${n(level)}L${n(x + reach * 0.52)} ${n(level - height * 0.02)}`;
    // Prepended, so the left side climbs from the lowest tier to the tip while the right side
    // descends; joined, they go once round the tree.
    left = `L${n(x - reach * 0.52)} ${n(level - height * 0.02)}L${n(x - reach * (0.9 + random() * 0.25))} ${n(level)}${left}`;
  }
  return `M${n(x)} ${n(y - height)}${right}L${n(x)} ${n(y + 4)}${left}Z`;
}

/** Firs along a crest. */
export function firs(c, line, colour, { size = 90, gap = 34, from = -20, to = WIDTH + 20 } = {}) {
  let d = '';
  // Roots sink 12 per cent of `size` below the crest, so the trees do not seem to float on a
  // slope.
  for (let x = from; x < to; x += gap * c.between(0.5, 1.4)) d += conifer(x, line(x) + size * 0.12, size * c.between(0.6, 1.25), c.random);
  return path(d, { fill: colour });
}

/** Slim, dark cypresses, as they stand beside old mosques. */
export function cypresses(c, places, colour) {
  return path(
    places.map(([x, y, height]) => {
      const half = height * 0.095;
      return `M${x} ${y - height}C${n(x + half)} ${n(y - height * 0.7)} ${n(x + half * 1.25)} ${n(y - height * 0.25)} ${n(x + half * 0.5)} ${y}H${n(x - half * 0.5)}C${n(x - half * 1.25)} ${n(y - height * 0.25)} ${n(x - half)} ${n(y - height * 0.7)} ${x} ${y - height}Z`;
    }).join(''),
    { fill: colour },
  );
}

/** A tree with a crown of many small tufts; `tones` from its shadow to its light. */
export function tree(c, x, y, height, tones, trunk = '#3a2a20') {
  const branches = [];
  const tips = [];
  const grow = (fromX, fromY, angle, length, thickness) => {
    const toX = fromX + length * Math.sin(angle);
    const toY = fromY - length * Math.cos(angle);
    branches.push(path(`M${n(fromX)} ${n(fromY)}Q${n((fromX + toX) / 2 + c.between(-6, 6))} ${n((fromY + toY) / 2)} ${n(toX)} ${n(toY)}`, { 'stroke-width': n(thickness) }));
    // A fork is at most 82 per cent as long as its parent, so the recursion ends here, and the
    // ends mark where foliage goes.
    if (length < height * 0.1) {
      tips.push([toX, toY]);
      return;
    }
    const forks = length > height * 0.2 ? 3 : 2;
    // Before the random shift, three forks leave at -0.62, 0 and 0.62 radians from the parent's
    // direction, two at -0.31 and 0.31.
    for (let fork = 0; fork < forks; fork += 1) grow(toX, toY, angle + (fork - (forks - 1) / 2) * 0.62 + c.between(-0.2, 0.2), length * c.between(0.66, 0.82), thickness * 0.62);
  };
  grow(x, y, c.between(-0.05, 0.05), height * 0.3, height * 0.045);
  // Each further tone moves left and up and shrinks, which leaves the shadow showing at the lower
  // right. Five tones are the limit: a sixth would get the factor 1 - 5 * 0.22 = -0.1 and so a
  // negative radius.
  const tufts = tones.flatMap((tone, layer) =>
    tips.flatMap(([tipX, tipY]) =>
      Array.from({ length: 5 }, () =>
        el('ellipse', {
          cx: tipX + c.between(-1, 1) * height * 0.075 - layer * height * 0.014,
          cy: tipY + c.between(-1, 1) * height * 0.065 - layer * height * 0.02,
          rx: height * c.between(0.016, 0.045) * (1 - layer * 0.22),
          ry: height * c.between(0.013, 0.032) * (1 - layer * 0.22),
          fill: tone,
          opacity: 0.85,
        }),
      ),
    ),
  );
  return group({}, [group({ fill: 'none', stroke: trunk, 'stroke-linecap': 'round' }, branches), ...tufts]);
}

export function grass(c, y, height, colours, count = 520) {
  const blades = colours.map(() => '');
  for (let index = 0; index < count; index += 1) {
    const x = c.random() * (WIDTH + 60) - 30;
    const root = y + c.random() * height * 0.4;
    const length = height * c.between(0.5, 1.1);
    const lean = c.between(-0.35, 0.35) * length;
    const width = c.between(3, 7);
    // The two relative curves add up to `width` sideways and 0 in height, so a blade ends beside
    // its root.
    blades[index % colours.length] += `M${n(x)} ${n(root)}q${n(lean * 0.2)} ${n(-length * 0.6)} ${n(lean)} ${n(-length)}q${n(-lean * 0.5 + width)} ${n(length * 0.5)} ${n(-lean + width)} ${n(length)}Z`;
  }
  return blades.map((d, index) => path(d, { fill: colours[index] })).join('');
}

/** Desert in long waves; the light comes from the left. */
export function dunes(c, from, light, dark, count = 4) {
  return Array.from({ length: count }, (_, index) => {
    const base = from + (index * (HEIGHT - from)) / count;
    const peak = c.between(0.15, 0.85) * WIDTH;
    const top = base - 70 - index * 26;
    const share = index / count;
    const sand = c.define((id) => gradientAcross(id, mix(light, dark, share * 0.35), mix(light, dark, 0.35 + share * 0.3)));
    // Darker than both ends of the sand's gradient: in the first wave 0.72 of the way to `dark`,
    // against 0 and 0.35.
    const lee = mix(light, dark, 0.72 + share * 0.2);
    const left = `M-20 ${n(base + 70)}C${n(peak * 0.4)} ${n(base + 50)} ${n(peak * 0.7)} ${n(top)} ${n(peak)} ${n(top)}`;
    return [
      path(`${left}C${n(peak + 140)} ${n(top + 30)} ${n(peak + 300)} ${n(base + 40)} ${WIDTH + 20} ${n(base + 20)}V${HEIGHT + 10}H-20Z`, { fill: sand }),
      // The side away from the light, with its sharp, winding edge.
      path(`M${n(peak)} ${n(top)}C${n(peak + 60)} ${n(top + 90)} ${n(peak - 90)} ${n(top + 170)} ${n(peak + 20)} ${n(top + 330)}C${n(peak + 180)} ${n(top + 240)} ${n(peak + 330)} ${n(base + 70)} ${WIDTH + 20} ${n(base + 46)}V${n(base + 20)}C${n(peak + 300)} ${n(base + 40)} ${n(peak + 140)} ${n(top + 30)} ${n(peak)} ${n(top)}Z`, { fill: lee, opacity: 0.75 }),
    ].join('');
  }).join('');
}

const gradientAcross = (id, from, to) =>
  el('linearGradient', { id, x1: 0, y1: 0, x2: 1, y2: 0.35 }, [el('stop', { offset: 0, 'stop-color': from }), el('stop', { offset: 1, 'stop-color': to })]);

/** Water from `y` down. It mirrors what stands on the shore, given as markup, in colours from far to near. */
export function water(c, y, colours, mirrored = '', { light = '#ffffff', clear = 0.5, glints = 90, x = WIDTH / 2 } = {}) {
  const depth = HEIGHT - y;
  // Serves as a mask, where brightness and opacity decide what shows: the reflection has `clear`
  // at the shore and is gone at 85 per cent of the depth.
  const fade = c.down([[0, '#fff', clear], [0.6, '#fff', clear * 0.45], [1, '#fff', 0]], y, y + depth * 0.85);
  const strokes = Array.from({ length: glints }, () => {
    // The power pulls values towards 0, so more glints lie near the shore, where they are also
    // smaller and brighter.
    const near = c.random() ** 1.5;
    return el('ellipse', {
      cx: x + (c.random() + c.random() - 1) * (90 + near * 620),
      cy: y + 8 + near * depth,
      rx: 14 + near * 90 * c.between(0.4, 1),
      ry: 1 + near * 3,
      fill: light,
      opacity: n(0.36 * (1 - near * 0.7)),
    });
  });
  // The flip maps the shoreline to 1.8y - 0.8y = y, so it stays put, and something 100 units above
  // it appears 80 below. Mask and blur sit on outer groups and are not flipped. `colours` needs at
  // least two entries, as the offsets divide by their number less one.
  return [
    rect(0, y, WIDTH, depth, { fill: c.down(colours.map((colour, index) => [n(index / (colours.length - 1)), colour]), y, HEIGHT) }),
    mirrored && group({ mask: c.mask(rect(0, y, WIDTH, depth, { fill: fade })) }, group({ filter: c.blur(3, 9) }, group({ transform: `translate(0 ${n(y * 1.8)}) scale(1 -0.8)` }, mirrored))),
    group({ filter: c.blur(2, 0.6) }, strokes),
  ].join('');
}

/**
 * `y` is the middle of the band, which fades out at both edges and so shows no border.
 */
export const mist = (c, y, height, colour, opacity = 0.6) =>
  rect(0, y - height / 2, WIDTH, height, { fill: c.down([[0, colour, 0], [0.5, colour, opacity], [1, colour, 0]], y - height / 2, y + height / 2) });

/** Soft discs of light out of focus. */
export const bokeh = (c, colours, count, { from = 0, to = HEIGHT, size = 60 } = {}) =>
  group(
    { filter: c.blur(5) },
    Array.from({ length: count }, () => circle(c.random() * WIDTH, c.between(from, to), size * c.between(0.3, 1), { fill: c.pick(colours), opacity: n(c.between(0.08, 0.3)) })),
  );
