// Mosques of many countries, each around x = 0 with its ground at y = 0, some 560 units wide.

import { createLook } from '../looks.mjs';
import { archPath, archRow, cornice, dome, drum, finial, minaret, tower } from '../ottoman.mjs';
import { circle, group, n, path, rect } from '../svg.mjs';
import { mix } from './canvas.mjs';

/**
 * Runs `draw` for the left side (-1) and the right side (1). Where `draw` itself returns a list,
 * callers flatten the result.
 */
const pair = (draw) => [draw(-1), draw(1)];

/** Paints for a building: the light that falls on it, its own colour, its shadow, and whether its lamps burn. */
export function createPaints(c, { light, stone, shade, roof = stone, lamps = false, gold = '#f2d58c' }) {
  // `light`, `stone`, `shade` and `roof` go through `mix`, which reads fixed character positions,
  // so they must be six-digit hex colours. The prefix takes one number from the canvas's random
  // sequence, so adding a building shifts what is drawn after it.
  const { look, defs } = createLook(`m${Math.floor(c.random() * 1e6)}`, {
    lead: { light: mix(roof, light, 0.55), mid: roof, dark: mix(roof, shade, 0.7), shine: light },
    stone: { light: mix(stone, light, 0.6), mid: stone, dark: mix(stone, shade, 0.65) },
    front: { light: mix(stone, light, 0.25), dark: mix(stone, shade, 0.5) },
    window: lamps ? [[0, '#fff1c6'], [1, '#f0ac52']] : [[0, mix(stone, shade, 0.8)], [1, mix(stone, shade, 0.65)]],
    opening: lamps ? [[0, mix(stone, shade, 0.9)], [0.5, '#8a6a3c'], [1, '#f3bd6b']] : [[0, shade], [1, mix(stone, shade, 0.7)]],
    flat: {
      finial: gold,
      rib: mix(roof, light, 0.7),
      rim: mix(stone, light, 0.85),
      rimSoft: mix(stone, light, 0.5),
      line: mix(stone, shade, 0.55),
      trim: mix(stone, light, 0.35),
      recess: mix(stone, shade, 0.75),
      door: lamps ? '#ffe9b4' : shade,
    },
  });
  // The definitions are already finished here, so the id that `define` offers is ignored; the call
  // only puts them on the sheet along with the other paints.
  defs.forEach((definition) => c.define(() => definition));
  return { ...look, ink: shade, accent: mix(roof, light, 0.2) };
}

/** A town's mosque: one dome, a porch of three bays, one or two minarets. */
export function town(look, { minarets = 1 } = {}) {
  // Any count above 1 gives two minarets with two balconies each. In the list below, the porch
  // bays are 88 wide around -88, 0 and 88, so the columns at -132, -44, 44 and 132 stand on their
  // borders.
  const shaft = (side) => minaret({ cx: side * 156, ground: 0, height: 430, width: 17, foot: 96, balconies: minarets > 1 ? [228, 300] : [262] }, look);
  return group({}, [
    minarets > 1 ? shaft(-1) : '',
    shaft(1),
    dome({ cx: 0, base: -186, radius: 100, height: 84, ribs: 16, crown: 40 }, look),
    drum({ cx: 0, base: -152, radius: 103, height: 34, windows: 17, windowWidth: 8, windowHeight: 22 }, look),
    ...pair((side) => tower({ cx: side * 118, base: -146, width: 20, height: 30 }, look)),
    rect(-134, -152, 268, 152, { fill: look.wall }),
    cornice(0, -154, 276, look, 4),
    archRow({ cx: 0, base: -98, pitch: 44, count: 5, width: 17, height: 36 }, look.window),
    ...[-88, 0, 88].map((cx) => dome({ cx, base: -70, radius: 40, height: 26, ribs: 8, crown: cx ? 14 : 20 }, look)),
    rect(-136, -70, 272, 70, { fill: look.front }),
    cornice(0, -72, 282, look, 3),
    path([-88, 0, 88].map((cx) => archPath(cx, 0, 62, 56)).join(''), { fill: look.opening }),
    path([-132, -44, 44, 132].map((x) => `M${x - 3} 0v-40h6v40Z`).join(''), { fill: look.round }),
  ]);
}

/** An onion: it swells above its base and ends in a point. */
function onion(cx, base, radius, height, look) {
  // One flank from base to tip. It starts at 0.84 radii, and the control point at 1.28 pulls it
  // out to about 1.02 before it narrows; the last 14 per cent of the height is the drawn-out
  // point.
  const side = (sign) =>
    `C${n(cx + sign * radius * 1.28)} ${n(base - height * 0.3)} ${n(cx + sign * radius * 0.86)} ${n(base - height * 0.66)} ${n(cx + sign * radius * 0.2)} ${n(base - height * 0.86)}Q${n(cx + sign * radius * 0.04)} ${n(base - height * 0.93)} ${cx} ${n(base - height)}`;
  // Each half closes down the axis at `cx`, so the mirrored halves meet there and make one path
  // for both fills.
  const half = (sign) => `M${n(cx + sign * radius * 0.84)} ${base}${side(sign)}V${base}Z`;
  const whole = half(-1) + half(1);
  return group({}, [finial(cx, base - height + 1, radius * 0.62, look), path(whole, { fill: look.lead }), path(whole, { fill: look.leadShine })]);
}

function kiosk(cx, base, width, look) {
  // For a width of 40 the posts are 28 high and the slab spans 28 to 32. The onion starts at 30.4,
  // and the slab, painted last, hides its lower edge.
  const posts = [-0.42, -0.14, 0.14, 0.42].map((at) => `M${n(cx + at * width - 1.6)} ${base}v${n(-width * 0.7)}h3.2v${n(width * 0.7)}Z`).join('');
  return group({}, [
    onion(cx, base - width * 0.76, width * 0.42, width * 0.66, look),
    path(posts, { fill: look.round }),
    rect(cx - width * 0.6, base - width * 0.8, width * 1.2, width * 0.1, { fill: look.trim }),
  ]);
}

/** Three swelling domes behind a great gate. */
export function garden(look) {
  // The shaft tapers from 1.24 to 0.84 of `width`, and the bands are placed by share of its
  // height.
  const post = (cx, height, width) => [
    kiosk(cx, -height, width * 1.9, look),
    path(`M${cx - width * 0.62} 0L${cx - width * 0.42} ${-height}H${n(cx + width * 0.42)}L${n(cx + width * 0.62)} 0Z`, { fill: look.round }),
    ...[0.36, 0.68, 0.99].map((share) => rect(cx - width * 0.86, -height * share, width * 1.72, width * 0.24, { fill: look.trim })),
  ];
  // Niche and door follow the gate's size: a height of 196 and an inner width of 86 give a niche
  // about 165 high and a door 43 wide and 90 high.
  const gate = (cx, width, height, inner) => [
    rect(cx - width / 2, -height, width, height, { fill: look.wall }),
    rect(cx - width / 2, -height, width, height, { fill: 'none', stroke: look.rimSoft, 'stroke-width': 1.6 }),
    path(archPath(cx, 0, inner, height * 0.84), { fill: look.recess }),
    path(archPath(cx, 0, inner, height * 0.84), { fill: 'none', stroke: look.rim, 'stroke-width': 1.4 }),
    path(archPath(cx, 0, inner * 0.5, height * 0.46), { fill: look.door }),
  ];
  // Painted from back to front. Each drum follows its dome and covers the foot: the middle onion
  // stands at -212 while its drum starts at -226.
  return group({}, [
    ...pair((side) => post(side * 206, 330, 22)).flat(),
    onion(0, -212, 88, 168, look),
    rect(-78, -226, 156, 40, { fill: look.round }),
    rect(-84, -228, 168, 5, { fill: look.rim }),
    ...pair((side) => [
      onion(side * 130, -184, 52, 104, look),
      rect(side * 130 - 46, -194, 92, 32, { fill: look.round }),
      rect(side * 130 - 50, -196, 100, 4, { fill: look.rim }),
    ]).flat(),
    rect(-186, -164, 372, 164, { fill: look.wall }),
    cornice(0, -166, 380, look, 4),
    ...pair((side) => [
      path(archPath(side * 106, -86, 42, 62) + archPath(side * 106, -8, 42, 66), { fill: look.recess }),
      path(archPath(side * 160, -86, 30, 58) + archPath(side * 160, -8, 30, 62), { fill: look.recess }),
    ]).flat(),
    ...gate(0, 132, 196, 86),
    rect(-250, -8, 500, 10, { fill: look.front }),
  ]);
}

/** Horseshoe arches, green tiles and a square tower. */
export function courtyard(look) {
  const battlements = (cx, y, width, step) => {
    let d = '';
    // A tooth is 0.64 of a step wide, and the margin of 0.4 stops a last one from starting too
    // near the end. A width of 104 with a step of 15 gives seven teeth.
    for (let x = cx - width / 2; x < cx + width / 2 - step * 0.4; x += step) d += `M${n(x)} ${y}v${n(-step * 0.5)}l${n(step * 0.32)} ${n(-step * 0.44)}l${n(step * 0.32)} ${n(step * 0.44)}v${n(step * 0.5)}Z`;
    return path(d, { fill: look.trim });
  };
  const horseshoe = (cx, width, height) => {
    const r = width / 2;
    // The large-arc flag sends the curve the long way round, so it bulges past the jambs at 0.86
    // radii. For width 64 and height 116 it springs at -68 and tops out near -116.
    return `M${cx - r * 0.86} 0V${n(-height + r * 1.5)}A${n(r)} ${n(r)} 0 1 1 ${n(cx + r * 0.86)} ${n(-height + r * 1.5)}V0Z`;
  };
  const lattice = (x, y, width, height) => {
    let d = '';
    // Each diamond is a fifth of the height tall, so rows touch, but only two ninths of the width
    // wide in a cell of a quarter, so a thin gap stays between columns.
    for (let i = 0; i < 4; i += 1) for (let j = 0; j < 5; j += 1) d += `M${n(x + (width * (i + 0.5)) / 4)} ${n(y + (height * j) / 5)}l${n(width / 9)} ${n(height / 10)}l${n(-width / 9)} ${n(height / 10)}l${n(-width / 9)} ${n(-height / 10)}Z`;
    return path(d, { fill: look.recess });
  };
  const roof = (cx, base, width, height) => path(`M${cx - width / 2} ${base}L${n(cx - width * 0.34)} ${base - height}H${n(cx + width * 0.34)}L${cx + width / 2} ${base}Z`, { fill: look.lead });
  // The hall is centred on x = -70, not 0: its wall runs from -226 to 86, and the small arches lie
  // 58 and 116 to either side of the large one.
  return group({}, [
    rect(116, -436, 92, 436, { fill: look.round }),
    lattice(128, -398, 68, 92),
    lattice(128, -284, 68, 92),
    path(archPath(162, -120, 26, 60), { fill: look.window }),
    rect(110, -440, 104, 7, { fill: look.rim }),
    battlements(162, -440, 104, 15),
    rect(140, -520, 44, 74, { fill: look.round }),
    path(archPath(162, -454, 16, 40), { fill: look.window }),
    battlements(162, -520, 48, 10),
    dome({ cx: 162, base: -528, radius: 18, height: 18, crown: 46 }, look),
    roof(-70, -148, 330, 50),
    rect(-226, -148, 312, 148, { fill: look.wall }),
    rect(-232, -150, 324, 6, { fill: look.rim }),
    battlements(-270, -96, 84, 14),
    rect(-312, -96, 90, 96, { fill: look.front }),
    rect(208, -96, 100, 96, { fill: look.front }),
    battlements(258, -96, 100, 14),
    path([-186, -128, -12, 46].map((cx) => horseshoe(cx, 40, 76)).join(''), { fill: look.opening }),
    path(horseshoe(-70, 64, 116), { fill: look.opening }),
    path(horseshoe(-70, 64, 116), { fill: 'none', stroke: look.rim, 'stroke-width': 3 }),
    rect(-312, -3, 620, 5, { fill: look.trim }),
  ]);
}

/** Built of earth, with beams that stay in its walls for the next rains. */
export function earthen(look) {
  const cone = (cx, width, height) => {
    const half = width / 2;
    const beams = [0.3, 0.46, 0.62, 0.78].map((share) => {
      // A straight line stands in for the curved taper: for a width of 118 it gives about 49 at
      // the lowest beams and 34 at the highest.
      const reach = half * (1 - share * 0.55);
      return [-0.8, -0.3, 0.3, 0.8].map((at) => `M${n(cx + at * reach - 1.6)} ${n(-height * share)}h3.2v9h-3.2Z`).join('');
    });
    return [
      path(`M${cx - half} 0C${n(cx - half * 0.82)} ${-height * 0.6} ${n(cx - half * 0.5)} ${-height * 0.9} ${n(cx - half * 0.16)} ${-height * 0.97}Q${cx} ${-height * 1.03} ${n(cx + half * 0.16)} ${-height * 0.97}C${n(cx + half * 0.5)} ${-height * 0.9} ${n(cx + half * 0.82)} ${-height * 0.6} ${cx + half} 0Z`, { fill: look.round }),
      path(beams.join(''), { fill: look.ink }),
      circle(cx, -height * 1.02, 4.4, { fill: look.finial }),
    ];
  };
  // At 168 they rise 40 above the wall, and they are painted after it so that they stand in front.
  const buttresses = [-262, -212, -162, 162, 212, 262].flatMap((cx) => cone(cx, 26, 168));
  return group({}, [
    rect(-276, -128, 552, 128, { fill: look.wall }),
    ...buttresses,
    ...cone(0, 118, 330),
    ...pair((side) => cone(side * 104, 92, 268)).flat(),
    path(archPath(0, 0, 34, 74) + archPath(-104, 0, 24, 54) + archPath(104, 0, 24, 54), { fill: look.opening }),
  ]);
}

/** Of our days: a plain shell of a dome and needles. */
export function modern(look) {
  const needle = (cx, height) => path(`M${cx - 7} 0L${cx - 1.4} ${-height}H${cx + 1.4}L${cx + 7} 0Z`, { fill: look.round });
  // The S command mirrors the control point before it, from (-96, -236) to (96, -236), so the
  // halves join smoothly at the top.
  const shell = 'M-176 0C-176 -150 -96 -236 0 -236S176 -150 176 0Z';
  // The ribs end at a share of 176, the shell's half width, and so keep within its foot. Windows
  // get lower towards the sides: about 74 high at 24 and 59 at 118.
  return group({}, [
    ...pair((side) => [needle(side * 246, 470), needle(side * 214, 380)]).flat(),
    finial(0, -234, 46, look),
    path(shell, { fill: look.lead }),
    path(shell, { fill: look.leadShine }),
    ...[-0.72, -0.38, 0, 0.38, 0.72].map((at) => path(`M0 -236Q${n(at * 250)} -190 ${n(at * 176)} 0`, { fill: 'none', stroke: look.rimSoft, 'stroke-width': 1.6 })),
    path([-118, -71, -24, 24, 71, 118].map((cx) => archPath(cx, 0, 36, 78 - Math.abs(cx) * 0.16)).join(''), { fill: look.window }),
    rect(-290, -6, 580, 8, { fill: look.trim }),
  ]);
}

/** A gallery in the shade, through whose arches one looks out; leaves the middle open. */
export function gallery(c, colour, edge, { lamp = '#ffd58a' } = {}) {
  // Given in coordinates of the whole 1080 by 1920 sheet, unlike the buildings, which stand around
  // 0.
  const opening = 'M120 1920V760C120 560 330 420 540 250C750 420 960 560 960 760V1920Z';
  // Centred at -70 and 1150, these arches lie mostly off the sheet. The left one shows from 0 to
  // 100, which leaves a pillar of 20 before the main opening at 120.
  const side = (x) => `M${x - 170} 1920V900C${x - 170} 760 ${x - 70} 690 ${x} 600C${x + 70} 690 ${x + 170} 760 ${x + 170} 900V1920Z`;
  // The cap retraces the upper part of the glowing body in the edge colour, so it has to come
  // after it.
  const lantern = (x, y, size) => [
    rect(x - 1.5, 0, 3, y, { fill: edge, opacity: 0.6 }),
    circle(x, y + size * 0.7, size * 3.4, { fill: c.round([[0, lamp, 0.55], [1, lamp, 0]]) }),
    path(`M${x - size * 0.3} ${y}h${size * 0.6}l${size * 0.3} ${size * 0.5}l${-size * 0.3} ${size * 0.9}h${-size * 0.6}l${-size * 0.3} ${-size * 0.9}Z`, { fill: lamp }),
    path(`M${x - size * 0.3} ${y}h${size * 0.6}l${size * 0.3} ${size * 0.5}h${-size * 1.2}Z`, { fill: edge }),
  ];
  // Even-odd filling turns the arches into holes in the full rectangle. The fainter line is scaled
  // but stays centred, as 540 * 1.04 - 21.6 = 540, and runs just outside the first.
  return group({}, [
    path(`M0 0H1080V1920H0Z${opening}${side(-70)}${side(1150)}`, { fill: c.down([[0, colour], [1, mix(colour, '#000000', 0.35)]], 0, 1920), 'fill-rule': 'evenodd' }),
    path(opening, { fill: 'none', stroke: edge, 'stroke-width': 9, opacity: 0.75 }),
    path(opening, { fill: 'none', stroke: edge, 'stroke-width': 2.5, opacity: 0.5, transform: 'translate(-21.6 -20) scale(1.04 1.02)' }),
    ...lantern(540, 340, 44),
  ]);
}
