// What stands close to the eye: leaves, blossoms, fields.

import { circle, el, group, n, path } from '../svg.mjs';
import { HEIGHT, mix, WIDTH } from './canvas.mjs';

/** One leaf with its veins, growing upwards from (0, 0). */
function leaf(length, width, fill, vein) {
  // The stalk end lies at (0, 0) and the tip at (0, -length), so the caller's rotation swings the
  // leaf around its stalk.
  const half = width / 2;
  const blade = `M0 0C${n(half * 1.3)} ${n(-length * 0.25)} ${n(half)} ${n(-length * 0.7)} 0 ${n(-length)}C${n(-half)} ${n(-length * 0.7)} ${n(-half * 1.3)} ${n(-length * 0.25)} 0 0Z`;
  // Five pairs of side veins, given as shares of the length. Each climbs 0.14 on its way out and
  // gets shorter towards the tip: the lowest ends at 0.9 of the half width, the highest at 0.29.
  const veins = [0.18, 0.32, 0.46, 0.6, 0.74]
    .map((at) => [-1, 1].map((side) => `M0 ${n(-length * at)}Q${n(side * half * 0.5)} ${n(-length * (at + 0.05))} ${n(side * half * (1 - at) * 1.1)} ${n(-length * (at + 0.14))}`).join(''))
    .join('');
  return [path(blade, { fill }), path(`M0 0V${n(-length * 0.95)}${veins}`, { fill: 'none', stroke: vein, 'stroke-width': n(length * 0.008 + 0.6), opacity: 0.5 })];
}

/** Leaves around the edges of the picture, the farther ones darker and out of focus. */
export function foliage(c, { deep, near, light, layers = 4, count = 40, length = 400, slim = 0.42, open = 0.06 }) {
  return Array.from({ length: layers }, (_, layer) => {
    // Runs from 0 for the farthest layer to 1 for the nearest. It needs at least two layers; with
    // one, it would be 0 / 0.
    const share = layer / (layers - 1);
    const leaves = Array.from({ length: count }, () => {
      // The leaves lie away from the picture's middle, and point towards it.
      const angle = c.random() * Math.PI * 2;
      // Leaves start on an ellipse near the edges. The smallest value, 0.86, is still about 0.53
      // of the width or 0.48 of the height from the centre, which keeps the middle open.
      const away = 0.86 + open * share + c.random() * 0.26;
      const x = WIDTH / 2 + Math.cos(angle) * WIDTH * 0.62 * away;
      const y = HEIGHT / 2 + Math.sin(angle) * HEIGHT * 0.56 * away;
      // A leaf grows upwards, so the quarter turn aims it inwards: at angle 0, on the right edge,
      // -90 points it left. The random 48 degrees either way break up the ring.
      const turn = (angle * 180) / Math.PI - 90 + c.between(-48, 48);
      const size = length * c.between(0.65, 1.2) * (0.75 + share * 0.5);
      const tone = mix(mix(deep, near, share), light, c.random() * 0.35 * (0.4 + share));
      // The two stops lie almost together, which makes a sharp change at the midrib: one half of
      // the blade is darker. Each leaf has its own tone and so its own gradient.
      const fill = c.define((id) => el('linearGradient', { id, x1: 0, y1: 0, x2: 1, y2: 0 }, [el('stop', { offset: 0.5, 'stop-color': tone }), el('stop', { offset: 0.52, 'stop-color': mix(tone, deep, 0.3) })]));
      return group({ transform: `translate(${n(x)} ${n(y)}) rotate(${n(turn)})` }, leaf(size, size * slim, fill, mix(tone, light, 0.5)));
    });
    // With four layers the blur is 12, 8, 4 and then none, so only the nearest leaves are sharp.
    return group(layer < layers - 1 ? { filter: c.blur((layers - 1 - layer) * 4) } : {}, leaves);
  }).join('');
}

/**
 * Each head is drawn around the top of its stem at (0, 0). The keys are the values `meadow`
 * accepts as `kind`; another name fails when it is called.
 */
const heads = {
  // The two tilted petals come first and darker, and the upright one, with a turn of 0, lies
  // lighter on top.
  poppy: (c, size, colour) => [
    ...[-62, 62, 0].map((turn) => el('ellipse', { cx: 0, cy: -size * 0.42, rx: size * 0.62, ry: size * 0.5, fill: mix(colour, turn ? '#000000' : '#ffffff', turn ? 0.14 : 0.08), transform: `rotate(${turn})` })),
    circle(0, -size * 0.18, size * 0.17, { fill: '#2a1a22' }),
  ],
  tulip: (c, size, colour) => [
    path(`M0 0C${n(-size * 0.62)} ${n(-size * 0.1)} ${n(-size * 0.55)} ${n(-size * 0.8)} ${n(-size * 0.42)} ${n(-size * 1.15)}L${n(-size * 0.16)} ${n(-size * 0.86)}L0 ${n(-size * 1.24)}L${n(size * 0.16)} ${n(-size * 0.86)}L${n(size * 0.42)} ${n(-size * 1.15)}C${n(size * 0.55)} ${n(-size * 0.8)} ${n(size * 0.62)} ${n(-size * 0.1)} 0 0Z`, { fill: colour }),
    path(`M0 0C${n(-size * 0.3)} ${n(-size * 0.3)} ${n(-size * 0.24)} ${n(-size * 0.9)} 0 ${n(-size * 1.24)}C${n(size * 0.24)} ${n(-size * 0.9)} ${n(size * 0.3)} ${n(-size * 0.3)} 0 0Z`, { fill: mix(colour, '#ffffff', 0.2) }),
  ],
  // Thirteen petals, about 27.7 degrees apart, reach from 0.12 to 0.92 of the size. The disc of
  // 0.22 covers their inner ends.
  daisy: (c, size, colour) => [
    ...Array.from({ length: 13 }, (_, index) => el('ellipse', { cx: 0, cy: -size * 0.52, rx: size * 0.13, ry: size * 0.4, fill: colour, transform: `rotate(${n((index * 360) / 13)})` })),
    circle(0, 0, size * 0.22, { fill: '#f0b53a' }),
  ],
};

/** Flowers on their stems along the lower edge; the first ones are the farthest. */
export function meadow(c, kind, colours, { from = 1420, count = 46, size = 46, stem = '#3f6b34' } = {}) {
  return Array.from({ length: count }, (_, index) => {
    const near = index / count;
    const x = c.between(-20, WIDTH + 20);
    const y = from + near ** 1.2 * (HEIGHT - from) * 0.86 + c.between(-30, 30);
    // At the default size of 46, heads grow from about 21 at the back to 64 in front, and the
    // stems thicken along with them.
    const head = size * (0.45 + near * 0.95);
    const lean = c.between(-10, 10);
    return group({ transform: `translate(${n(x)} ${n(y)}) rotate(${n(lean)})` }, [
      path(`M0 0q${n(lean)} 120 0 420`, { fill: 'none', stroke: stem, 'stroke-width': n(2 + near * 4) }),
      ...heads[kind](c, head, mix(c.pick(colours), '#1a2030', 0.3 * (1 - near))),
    ]);
  }).join('');
}

/** Rows of a field that meet at (x, y) on the horizon, with bushes that swell towards the eye. */
export function rows(c, x, y, { dark, bright, light, earth, count = 15 }) {
  const depth = HEIGHT + 60 - y;
  const parts = [path(`M0 ${y}H${WIDTH}V${HEIGHT}H0Z`, { fill: earth })];
  const steps = 54;
  for (let step = 0; step < steps; step += 1) {
    // The power draws the steps together at the horizon, and `spacing` follows it, so all rows run
    // to the point (x, y).
    const near = ((step + 1) / steps) ** 2.3;
    const level = y + near * depth;
    const spacing = near * 330;
    for (let row = -count; row <= count; row += 1) {
      const cx = x + (row + 0.5) * spacing;
      // Skips bushes outside the picture and rows less than 3 apart. The first six steps therefore
      // draw nothing and leave bare earth at the horizon.
      if (cx < -spacing || cx > WIDTH + spacing || spacing < 3) continue;
      const reach = spacing * 0.38;
      parts.push(el('ellipse', { cx, cy: level, rx: reach, ry: reach * 0.62, fill: mix(dark, bright, c.between(0.2, 0.7)) }));
      // Below a spacing of about 6.6 the tufts would be too fine to see, so the bush stays plain.
      if (near < 0.02) continue;
      for (let tuft = 0; tuft < 7; tuft += 1) {
        parts.push(el('ellipse', { cx: cx + c.between(-0.85, 0.85) * reach, cy: level - reach * c.between(0.15, 0.85), rx: reach * 0.07, ry: reach * 0.26, fill: mix(bright, light, c.random() * 0.8) }));
      }
    }
  }
  return parts.join('');
}

/** A bough with blossoms that hangs in from a corner. */
export function blossoms(c, x, y, angle, colours, { length = 560, bark = '#4a3328' } = {}) {
  const branches = [];
  const flowers = [];
  // Bark and flowers go into separate lists, so that no later branch is painted over a blossom.
  // Angles are in radians, and a positive turn bends downwards.
  const grow = (fromX, fromY, turn, reach, thickness) => {
    const toX = fromX + reach * Math.cos(turn);
    const toY = fromY + reach * Math.sin(turn);
    branches.push(path(`M${n(fromX)} ${n(fromY)}Q${n((fromX + toX) / 2)} ${n((fromY + toY) / 2 + reach * 0.08)} ${n(toX)} ${n(toY)}`, { 'stroke-width': n(thickness) }));
    for (let index = 0; index < 5; index += 1) {
      const at = c.random();
      const size = c.between(13, 25);
      const tone = c.pick(colours);
      // Five petals repeat every 72 degrees, so this range covers every position of a flower.
      const spin = c.between(0, 72);
      flowers.push(
        group({ transform: `translate(${n(fromX + (toX - fromX) * at + c.between(-22, 22))} ${n(fromY + (toY - fromY) * at + c.between(-22, 22))}) rotate(${n(spin)})` }, [
          ...Array.from({ length: 5 }, (_, petal) => el('ellipse', { cx: 0, cy: -size * 0.5, rx: size * 0.36, ry: size * 0.5, fill: tone, transform: `rotate(${petal * 72})` })),
          circle(0, 0, size * 0.16, { fill: '#d9577c' }),
        ]),
      );
    }
    // The flowers are already placed, so the last twigs carry them too. Reach starts at 0.42 of
    // `length` and shrinks by 0.68 or 0.72 per fork; every path falls below 0.13 at the fourth.
    // That makes 1 + 2 + 4 + 8 + 16 = 31 branches and 155 flowers, whatever the length. A slightly
    // lower limit would add many more.
    if (reach < length * 0.13) return;
    grow(toX, toY, turn + c.between(0.1, 0.5), reach * 0.68, thickness * 0.62);
    grow(toX, toY, turn - c.between(0.1, 0.55), reach * 0.72, thickness * 0.62);
  };
  grow(x, y, angle, length * 0.42, 15);
  return group({}, [group({ fill: 'none', stroke: bark, 'stroke-linecap': 'round' }, branches), ...flowers]);
}
