// The sixty scenes behind shared texts. The text stands in the middle, so that stays calm:
// what there is to see lies along the lower third and the edges.

import { el, group, n, path, rect } from '../svg.mjs';
import { createCanvas, everywhere, HEIGHT, mix, WIDTH } from './canvas.mjs';
import { birds as flock, aurora, beams, clouds, crescent, falling, fullMoon, glow, sky, stars, sun } from './sky.mjs';
import { bokeh, crest, cypresses, dunes, firs, grass, hill, mist, ranges, snowyPeaks, tree, water } from './land.mjs';
import { courtyard, createPaints, earthen, gallery, garden, modern, town } from './mosques.mjs';
import { blossoms, foliage, meadow, rows } from './plants.mjs';
import { mosque as imperial } from '../mosque.mjs';

/**
 * The `mosque(...)` calls in the tables below already run while the module loads, and each reads
 * this as its default `x`. It therefore has to be initialised above them.
 */
const MIDDLE = WIDTH / 2;

/** Hours of the day: the sky from top to bottom, and what its light makes of stone. */
const hours = {
  night: {
    sky: ['#050a1c', '#0a1734', '#12305a', '#2a5a83'],
    stone: { light: '#9fc4e8', stone: '#2d4a72', shade: '#0a1630', roof: '#33577f', lamps: true },
    land: ['#1d3f63', '#0a1a33'],
    water: ['#173a5c', '#0b1f3c', '#050d20'],
  },
  dawn: {
    sky: ['#1c2552', '#54407c', '#b0627f', '#f0a07a', '#ffd9a0'],
    stone: { light: '#ffd9b8', stone: '#7a5878', shade: '#2a2145', roof: '#6c5a86', lamps: true },
    land: ['#8a5c7c', '#2b2144'],
    water: ['#e8a083', '#8a5a80', '#2a2350'],
  },
  morning: {
    sky: ['#3f86c4', '#7fb6df', '#c3dfec', '#fbeed2'],
    stone: { light: '#fffaf0', stone: '#c9bfae', shade: '#5b6678', roof: '#8fa3b4' },
    land: ['#9db8b4', '#48735d'],
    water: ['#cfe6ec', '#6ea6c4', '#2c5f86'],
  },
  noon: {
    sky: ['#1262a8', '#2f8ccc', '#79bfe6', '#d3ecf5'],
    stone: { light: '#ffffff', stone: '#d8cfbe', shade: '#63728a', roof: '#7ba6a0' },
    land: ['#7fae9a', '#2f6a4a'],
    water: ['#9fd6ea', '#2f8ab8', '#0f4a7c'],
  },
  golden: {
    sky: ['#3c5a86', '#8d8aa0', '#e0ad82', '#ffcf7d', '#ffe9b5'],
    stone: { light: '#ffeab8', stone: '#b98a5e', shade: '#4a3138', roof: '#97745f' },
    land: ['#c79a68', '#4d3a33'],
    water: ['#ffd993', '#b57f5c', '#3f3444'],
  },
  dusk: {
    sky: ['#0f1438', '#3a2158', '#8a2f5e', '#dc5a48', '#f9a04f'],
    stone: { light: '#ffb27a', stone: '#4a2c50', shade: '#160f2c', roof: '#53335c', lamps: true },
    land: ['#5c2b52', '#150e28'],
    water: ['#e8704a', '#6f2c58', '#17112f'],
  },
  snow: {
    sky: ['#5f7f9e', '#93aec4', '#c4d4df', '#eef3f5'],
    stone: { light: '#ffffff', stone: '#93a3b4', shade: '#3d5068', roof: '#e6edf2', lamps: true },
    land: ['#e4ecf1', '#aebfcd'],
    water: ['#dfe8ee', '#8fa9bd', '#46617a'],
  },
  rain: {
    sky: ['#2b3a48', '#475a68', '#71858f', '#a3b2b4'],
    stone: { light: '#cbd8da', stone: '#5f737c', shade: '#22303a', roof: '#566b74', lamps: true },
    land: ['#63777c', '#2b3b40'],
    water: ['#8a9ca1', '#4a5e68', '#1c2a34'],
  },
};

/**
 * A mosque at its hour. `above` draws into the sky, `behind` between sky and building, `front` before it;
 * on water the building and what is behind it are mirrored.
 */
const mosque = (kind, hour, { above, behind, front, ground = 1590, scale = 1.25, x = MIDDLE, onWater = true, paint, options, light } = {}) => (c) => {
  // The lookup happens when the scene is drawn, not when the table is built. A misspelt hour
  // passes at load time and throws on the next line, where `look` is undefined.
  const look = hours[hour];
  // `paint` replaces single tones of the hour's stone and leaves the others: 'marble-at-dawn'
  // changes `stone` and `roof` and turns `lamps` off, but keeps the `light` and `shade` of dawn.
  // Spreading an undefined `paint` adds nothing. Land and water still take their colours from
  // `look`, so `paint` touches the building and its court only.
  const colours = { ...look.stone, ...paint };
  const size = scale * SMALLER;
  // The building is placed at `ground` and then moved down by `lowered`, so its foot ends up
  // exactly here. With the default ground of 1590 that is 1670. Sky, water and land are drawn
  // outside the lowered group and have to use `shore` instead of `ground`, or a gap or overlap of
  // 80 would show.
  const shore = ground + LOWER;
  // Each `kind` draws around its own origin, which the transform puts at (`x`, `ground`). The
  // default scale of 1.25 becomes 1.25 × 0.86 = 1.075 here. `options` is handed on as it is, so a
  // kind gets undefined when the scene names none.
  const building = group({ transform: `translate(${x} ${ground}) scale(${n(size)})` }, kind(createPaints(c, colours), options));
  // Without `behind`, two ranges fill the gap between sky and building, from 1460 to 1540 for a
  // ground of 1590. Because `??` falls back only on null or undefined, a scene that wants an empty
  // horizon passes `() => ''`, as the earthen mosques do; the empty string is kept and no ranges
  // appear.
  const background = behind?.(c, look) ?? ranges(c, { from: ground - 130, to: ground - 50, count: 2, far: mix(look.land[0], look.sky.at(-1), 0.55), near: look.land[0], rise: 60 });
  // Background and building are joined once, and the same result goes into the picture and into
  // `water`. Calling `behind` a second time for the reflection would draw new random values, and
  // the mirrored houses or hills would no longer match those above.
  const scenery = lowered([background, building]);
  // This stays a function so that its gradients are made only for mosques on land. The ground
  // begins one unit above the shore, which closes the seam to the scenery. The court is a
  // trapezium that widens downwards: at a size of 1.075 it reaches about 355 to each side at the
  // shore and about 505 at its lower edge, 120 further down.
  const land = () => [
    rect(0, shore - 1, WIDTH, HEIGHT - shore + 1, { fill: c.down([[0, look.land[0]], [1, look.land[1]]], shore, HEIGHT) }),
    // The court that the mosque stands on, running out into the land.
    path(`M${n(x - 330 * size)} ${shore}H${n(x + 330 * size)}L${n(x + 470 * size)} ${shore + 120}H${n(x - 470 * size)}Z`, {
      fill: c.down([[0, mix(colours.stone, look.land[0], 0.35)], [0.35, mix(colours.stone, look.land[0], 0.5)], [1, look.land[0], 0]], shore, shore + 120),
    }),
  ];
  // Later entries cover earlier ones, so the order is the depth of the scene: sky, what hangs in
  // it, scenery, water or land, foreground. `front` is lowered like the building, so its heights
  // relate to `ground`; `above` is not, and its heights are those of the picture. The light on the
  // water comes from the hour's own stone unless `light` is given, even where `paint` recolours
  // the building.
  return [
    sky(c, look.sky, shore),
    above?.(c, look) ?? '',
    scenery,
    ...(onWater ? [water(c, shore, look.water, scenery, { light: light ?? look.stone.light })] : land()),
    lowered([front?.(c, look) ?? '']),
  ];
};

/** The heights of the scenes are those of a first sketch; so much lower and smaller they leave the text its room. */
const LOWER = 80;
/**
 * Only `mosque` applies this factor. Scenes that place a building by hand, such as 'mosque-27' or
 * 'arch-at-noon', write their final scale and position into the transform, so a change here leaves
 * them as they are.
 */
const SMALLER = 0.86;
/**
 * Coordinates inside the group stay those of the sketch: firs set at 1890 in a `front` appear at
 * 1970. Anything that must line up with the building belongs in such a group, and anything
 * measured in the picture's own heights belongs outside it.
 */
const lowered = (parts) => group({ transform: `translate(0 ${LOWER})` }, parts);

/**
 * Returns a drawing function instead of a drawing, because the scene tables are built before a
 * canvas exists; `mosque` calls it later with `c`. As a `front` it is lowered too, so the default
 * `y` of 1860 comes out at 1940.
 */
const lawn = (tones, height = 130, y = 1860) => (c) => grass(c, y, height, tones);
/**
 * Meant for `behind`, where it takes the place of the default ranges and is mirrored in the water
 * with the building. `flatMap` turns the two sides into one flat list of six entries. With a
 * ground of 1590 and a reach of 470 they stand 470, 532 and 588 from the middle on either side, at
 * heights of 1596 and 1598, just under the ground line.
 */
const cypressPair = (ground, colour, reach = 400) => (c) => cypresses(c, [-1, 1].flatMap((side) => [[MIDDLE + side * reach, ground + 6, 330], [MIDDLE + side * (reach + 62), ground + 8, 260], [MIDDLE + side * (reach + 118), ground + 6, 300]]), colour);

/** A street of low houses with lit windows before a hill. */
function houses(c, ground, wall, roof, lamp) {
  const parts = [];
  // The header has no step because each house decides how far to go on: its own width plus a gap
  // between -4 and 8. As a house is at least 62 wide, `x` grows by at least 58 each time and the
  // loop ends. A negative gap lets neighbours overlap slightly. Starting at -30 and running past
  // the width keeps both ends of the street out of sight.
  for (let x = -30; x < WIDTH + 30; ) {
    const width = c.between(62, 120);
    const height = c.between(52, 120);
    // The wall reaches 4 units below `ground`, so no slit opens between the house and what is
    // drawn at its foot. The roof comes after the wall, rises 30 above it and juts out 6 on both
    // sides.
    parts.push(
      rect(x, ground - height, width, height + 4, { fill: mix(wall, '#000000', c.random() * 0.25) }),
      path(`M${n(x - 6)} ${n(ground - height)}L${n(x + width / 2)} ${n(ground - height - 30)}L${n(x + width + 6)} ${n(ground - height)}Z`, { fill: roof }),
    );
    // Window places lie 26 apart, beginning 14 from the left wall and ending before the last 16
    // units. A house 62 wide has two places, one 120 wide has four, and about six in ten of them
    // are lit. The windows end 34 below the eaves, which fits even the lowest wall of 52.
    for (let at = x + 14; at < x + width - 16; at += 26) if (c.random() < 0.6) parts.push(rect(at, ground - height + 20, 9, 14, { fill: lamp, opacity: n(c.between(0.5, 1)) }));
    x += width + c.between(-4, 8);
  }
  return parts.join('');
}

/** A river that comes winding out of the distance. */
function river(c, from, colours, x = MIDDLE) {
  // Twelve points run down the middle of the stream. The exponent crowds them towards the horizon,
  // as perspective does: point 5 of 11 gives `near` of about 0.22, so almost half the points lie
  // in the upper quarter. Bends and width grow with `near`, from a half width of 5 at `from` to
  // 235 at the last point, which lies 40 below the picture so that the river's end stays hidden.
  const points = Array.from({ length: 12 }, (_, index) => {
    const near = (index / 11) ** 1.9;
    const y = from + near * (HEIGHT - from + 40);
    const middle = x + Math.sin(index * 1.05) * (40 + near * 300);
    return [middle, y, 5 + near * 230];
  });
  // Turns the middle line into one bank, as "x y" strings: sign -1 gives the left bank, 1 the
  // right. `smooth` relies on this form when it splits each string at the space.
  const side = (sign, list) => list.map(([middle, y, half]) => `${n(middle + sign * half)} ${n(y)}`);
  // The first point comes back bare, so that the caller can put its own M or L before it. Each
  // further point becomes an S segment whose control point lies halfway in x and already at the
  // new height: from "100 10" to "200 40" it writes "S150 40 200 40". The bank thus swings into
  // each point level, without a corner.
  const smooth = (list) => list.map((point, index) => (index ? `S${n((Number(list[index - 1].split(' ')[0]) + Number(point.split(' ')[0])) / 2)} ${point.split(' ')[1]} ${point}` : point)).join('');
  const left = side(-1, points);
  // The right bank is reversed so that the outline runs down one side and back up the other. In
  // the same order as the left, the two banks would cross and the shape would fold over itself.
  const right = side(1, points).reverse();
  // The index goes from 0 to 10, which leaves out the last point below the picture. A glint lies
  // at most 0.7 of the half width from the middle and is 0.22 of it in radius, so it ends at 0.92
  // and stays inside its point's banks.
  const glints = Array.from({ length: 70 }, () => {
    const [middle, y, half] = points[Math.floor(c.random() * 11)];
    return el('ellipse', { cx: middle + c.between(-0.7, 0.7) * half, cy: y + c.random() * 40, rx: half * 0.22, ry: 1 + half * 0.012, fill: '#ffffff', opacity: 0.35 });
  });
  // `smooth(right)` begins with its first point, which has just been written after the L. The
  // slice cuts that copy off, so that the point is not given twice.
  return [path(`M${smooth(left)}L${right[0]}${smooth(right).slice(right[0].length)}Z`, { fill: c.down([[0, colours[0]], [1, colours[1]]], from, HEIGHT) }), ...glints].join('');
}

/** Trunks of a wood, paler the farther they stand. */
function trunks(c, far, near, count = 34) {
  // The index is also the depth: trunks are made from far to near, and the nearer ones cover those
  // behind. Changing `count` changes each trunk's share and the number of random draws, and with
  // them the whole wood.
  return Array.from({ length: count }, (_, index) => {
    // Above 0.7 the trunks are kept to the two side strips, which leaves the middle free for the
    // text. With 34 trunks that applies from index 24 on, so to the last ten.
    const share = index / count;
    // The nearest ones frame the picture.
    const x = share > 0.7 ? c.pick([c.between(-30, 190), c.between(890, 1110)]) : c.random() * WIDTH;
    // Width and foot both follow the share, so a trunk gets thicker as its foot moves down. The
    // first is 12 wide with its foot at 1430, the last about 99 wide with its foot near 1888.
    const width = 12 + share ** 2 * 92;
    const foot = 1430 + share ** 1.6 * 480;
    // The trunk widens a little from the top edge to 60 above the foot and then spreads to twice
    // that width, which makes the flare of the roots.
    return path(`M${n(x - width * 0.4)} 0L${n(x - width / 2)} ${n(foot - 60)}L${n(x - width)} ${n(foot)}H${n(x + width)}L${n(x + width / 2)} ${n(foot - 60)}L${n(x + width * 0.36)} 0Z`, { fill: mix(far, near, share) });
  }).join('');
}

/** Long swells of the open sea up to the horizon. */
function waves(c, y, far, near, foam, { x, shine = foam } = {}) {
  // Seventeen swells from the horizon to the lower edge, far ones first. The exponent packs them
  // at the horizon: the middle one, index 8, has a share of about 0.29. Wave height and length
  // grow with the same share, from 5 and 90 to 57 and 510.
  const swells = Array.from({ length: 17 }, (_, index) => {
    const share = (index / 16) ** 1.8;
    const level = y + share * (HEIGHT - y);
    const line = crest(c, level, 5 + share * 52, { width: 90 + share * 420, octaves: 3 });
    // 93 points, 12 apart, from -12 to 1092. The same string serves as the upper edge of the
    // filled body and as the line of foam, so the foam sits exactly on the crest.
    const d = Array.from({ length: 93 }, (__, step) => `${step * 12 - 12} ${n(line(step * 12))}`).join('L');
    // Each body is filled down past the lower edge, so a nearer swell hides the lower part of
    // those behind it. Drawn in the opposite order, the farthest swell would cover the whole sea.
    return [
      path(`M${d}V${HEIGHT + 10}H-12Z`, { fill: c.down([[0, mix(mix(far, near, share), foam, 0.24)], [1, mix(far, near, share)]], level - 10, level + 30 + share * 160) }),
      path(`M${d}`, { fill: 'none', stroke: foam, 'stroke-width': n(0.8 + share * 3), opacity: n(0.18 + share * 0.3) }),
    ].join('');
  });
  // Only undefined means that no light stands over the sea, as in 'open-sea'; an `x` of 0 would
  // still get its road. The scenes with a sun or moon pass the same `x` as that light, which keeps
  // the two in line.
  if (x === undefined) return swells.join('');
  // The road of light under a sun or moon.
  const glitter = Array.from({ length: 190 }, () => {
    // The power favours small shares, so the glitter is densest under the horizon: an even draw of
    // 0.5 becomes 0.33. The sum of two draws less 1 gathers the flecks around `x`, while the
    // possible spread to each side grows from 46 at the horizon to 376 at the lower edge.
    const share = c.random() ** 1.6;
    return el('ellipse', {
      cx: x + (c.random() + c.random() - 1) * (46 + share * 330), cy: y + 6 + share * (HEIGHT - y), rx: 8 + share * 52 * c.random(), ry: 1.2 + share * 4, fill: shine, opacity: n(0.6 - share * 0.36),
    });
  });
  return [...swells, group({ filter: c.blur(1.6, 0.7) }, glitter)].join('');
}

/** The band of stars across a clear night. */
function galaxy(c) {
  // The band is laid out level around a height of 900 and turned afterwards. Three draws less 1.5
  // lie between -1.5 and 1.5 and mostly near 0, so stars thicken towards the middle of the band. A
  // spread of 330 keeps them within 495 of it, the narrower haze within 315.
  const along = (spread) => [c.between(-350, 1430), 900 + (c.random() + c.random() + c.random() - 1.5) * spread];
  const haze = Array.from({ length: 46 }, () => {
    const [cx, cy] = along(210);
    return el('ellipse', { cx, cy, rx: c.between(90, 240), ry: c.between(26, 80), fill: c.pick(['#93a8e8', '#c9b4e0', '#7f9fe0', '#e8c9c0']), opacity: n(c.between(0.05, 0.17)) });
  });
  // The fourth power keeps most stars small: half of them have a radius below about 0.72, while
  // the largest reach 2.5.
  const dust = Array.from({ length: 1500 }, () => {
    const [cx, cy] = along(330);
    return el('circle', { cx, cy, r: 0.6 + c.random() ** 4 * 1.9, fill: '#eef2ff', opacity: n(c.between(0.2, 0.9)) });
  });
  // The turn is around (540, 900), the centre of the level band, so its middle stays in place. Its
  // ends, 890 to each side, come to about (1038, 162) and (42, 1638), and the band climbs from
  // lower left to upper right. Only the haze is blurred; the dust lies over it and stays sharp.
  return group({ transform: 'rotate(-56 540 900)' }, [group({ filter: c.blur(34) }, haze), ...dust]);
}

/** The scenes that are built into the app; each picture is drawn from its id, so an id stands for the same scene for ever. */
export const builtIn = {
  'mosque-01': mosque(imperial, 'dusk', { above: (c) => [stars(c, 700, 120), clouds(c, 500, 1300, '#ff9a6a', { opacity: 0.5 }), glow(c, MIDDLE, 1560, 700, '#ffb066', 0.6)].join('') }),
  'mosque-02': mosque(imperial, 'morning', { above: (c) => [clouds(c, 150, 1100, '#ffffff', { cover: 0.55, opacity: 0.75 }), flock(c, 760, 900, 9)].join(''), onWater: false, ground: 1640, front: lawn(['#4f8a54', '#6ba35f', '#3a6e46']) }),
  'mosque-05': mosque(town, 'night', { above: (c) => [stars(c, 1300, 320), crescent(c, 800, 380, 62)].join(''), ground: 1610, scale: 1.35 }),
  'mosque-07': mosque(garden, 'golden', { above: (c) => [sun(c, 300, 1180, 46), clouds(c, 300, 1200, '#fff0d0', { cover: 0.42, opacity: 0.6 })].join(''), scale: 1.5 }),
  'mosque-08': mosque(courtyard, 'noon', { above: (c) => clouds(c, 100, 1000, '#ffffff', { cover: 0.4, opacity: 0.85 }), onWater: false, ground: 1660, scale: 1.4, paint: { stone: '#e0b98a', roof: '#3f8a68', shade: '#6a4a3c' }, front: (c) => cypresses(c, [[70, 1790, 420], [1010, 1800, 470], [930, 1760, 320]], '#2b5a3c') }),
  'mosque-09': mosque(imperial, 'snow', {
    above: (c) => clouds(c, 0, 1200, '#ffffff', { cover: 0.6, opacity: 0.5 }), onWater: false, ground: 1630,
    // The drift lies at 1690, 60 below this mosque's ground of 1630. Both are lowered by the same
    // amount, so the distance holds. The snow comes last and falls before everything else.
    front: (c) => [hill(c, crest(c, 1690, 30, { width: 500 }), '#ffffff', '#c5d3de'), falling(c, '#ffffff', 260, { size: 6 })].join(''),
  }),
  'mosque-14': mosque(earthen, 'golden', { above: (c) => [sun(c, 790, 1020, 54, '#fff1c2', '#ff9f4f')].join(''), behind: () => '', onWater: false, ground: 1610, scale: 1.5, paint: { stone: '#c08552', roof: '#c08552', shade: '#5a2f22' }, front: (c) => dunes(c, 1660, '#e8b070', '#6f3c2b', 2) }),
  'mosque-18': mosque(modern, 'dawn', { above: (c) => [stars(c, 500, 90), clouds(c, 600, 1350, '#ffc9a8', { opacity: 0.6 })].join(''), scale: 1.45, paint: { stone: '#b9a0b4', roof: '#a88fb0' } }),
  'mosque-27': (c) => [
    sky(c, hours.dusk.sky, 1500), stars(c, 800, 150), clouds(c, 500, 1300, '#ff8f66', { opacity: 0.45 }),
    group({ transform: 'translate(540 1560) scale(0.95)' }, imperial(createPaints(c, hours.dusk.stone))),
    water(c, 1560, hours.dusk.water, '', { light: '#ffb27a' }), gallery(c, '#1b1228', '#c98a5a'),
  ],
  'mosque-31': mosque(town, 'rain', {
    options: { minarets: 2 }, scale: 1.35, above: (c) => clouds(c, 0, 1200, '#d5dfe0', { cover: 0.6, opacity: 0.45 }),
    // The mist begins above the default ground of 1590 and veils the foot of the building as well
    // as the start of the water. The rain is drawn after it, so its streaks stay clear.
    front: (c) => [mist(c, 1560, 260, '#b7c6c8', 0.5), falling(c, '#e6f0f2', 240, { slant: -8, size: 5 })].join(''),
  }),

  'aurora-31': (c) => {
    // Aurora, peaks and firs are kept in one piece because the water mirrors what it is given. The
    // firs stand on a crest around 1590, the height at which the water begins.
    const shore = [aurora(c, 1120, ['#4dffb0', '#39d6c0', '#8f6bff'], 820), snowyPeaks(c, 1390, 130, '#15304a', '#a9d4dd', '#0c2038'), firs(c, crest(c, 1590, 12), '#06121f', { size: 120 })].join('');
    // The stars come before `shore`, so the peaks hide those behind them. They are not part of
    // `shore` and therefore have no reflection.
    return [sky(c, ['#030817', '#071a33', '#0d3a4c', '#1a5f63'], 1560), stars(c, 1200, 300), shore, water(c, 1590, ['#1d6a68', '#0b2f43', '#040d1c'], shore, { light: '#7dffce' })];
  },
  'darkgreen-10': (c) => [sky(c, ['#0d2420', '#1c4238', '#4f7a66', '#a8c4a4'], 1400), mist(c, 1000, 800, '#cfe2c8', 0.45), ...[0, 1, 2, 3, 4].map((step) => {
    // One crest serves both the firs and the hill of a step. A second call would give another
    // random outline, and the trees would float above the slope or sink into it. The five crests
    // lie at 1120, 1285, 1450, 1615 and 1780.
    const line = crest(c, 1120 + step * 165, 70);
    const tone = mix('#6f977f', '#06140f', step / 4);
    // The hill follows its firs and covers their feet. Trees grow from 120 to 440 and their gaps
    // from 30 to 94 towards the eye. The pale share in the hill's lower tone falls from 0.3 to 0,
    // so the nearest hill keeps its dark tone throughout.
    return [firs(c, line, tone, { size: 120 + step * 80, gap: 30 + step * 16 }), hill(c, line, tone, mix(tone, '#9dbda2', 0.3 * (1 - step / 4)), 240)].join('');
  })],
  'eclipse-01': (c) => [
    sky(c, ['#04060f', '#0c1228', '#2a2444', '#8a4a4a', '#e8965a'], 1640), stars(c, 1300, 260),
    glow(c, MIDDLE, 430, 620, '#cfe0ff', 0.5), beams(c, MIDDLE, 430, '#e8f0ff', { count: 26, spread: 160, length: 620, opacity: 0.16 }), glow(c, MIDDLE, 430, 260, '#ffffff', 1),
    el('circle', { cx: MIDDLE, cy: 430, r: 118, fill: '#05070f', stroke: '#fff6e0', 'stroke-width': 3 }), glow(c, 628, 352, 80, '#ffffff', 1),
    ranges(c, { from: 1500, to: 1740, count: 4, far: '#6b3f4e', near: '#0a0812', rise: 90 }),
  ],
  'flowers-12': (c) => [sky(c, ['#4d92c8', '#94c4dc', '#f4e6c8'], 1400), clouds(c, 100, 1100, '#ffffff', { opacity: 0.7 }), ranges(c, { from: 1330, to: 1400, count: 2, far: '#9fbcae', near: '#6f9a6a', rise: 50 }), hill(c, crest(c, 1440, 18), '#7fa650', '#3d6a32'), meadow(c, 'poppy', ['#e2382f', '#d92a35', '#f05a3c'], { count: 90, from: 1450 }), grass(c, 1900, 190, ['#4f7f38', '#6f9c45', '#38632c'], 260)],
  'green-02': (c) => [sky(c, ['#5ea0cc', '#a9d0df', '#f0f2d8'], 1200), clouds(c, 60, 900, '#ffffff', { opacity: 0.8 }), ranges(c, { from: 1130, to: 1760, count: 6, far: '#a9c9a0', near: '#2f6b34', rise: 90, width: 560 }), tree(c, 820, 1560, 330, ['#2c5a2a', '#4a8238', '#7fae4c'])],
  'lavender-40': (c) => [sky(c, ['#4a4a86', '#a06a9c', '#f0a488', '#ffdca8'], 1330), sun(c, 700, 1190, 44), clouds(c, 300, 1100, '#ffd0c0', { opacity: 0.5 }), ranges(c, { from: 1270, to: 1310, count: 2, far: '#a97f9f', near: '#6a5482', rise: 36 }), rows(c, 600, 1330, { dark: '#3f2c68', bright: '#7d5cba', light: '#cfa8ee', earth: '#4a3450' })],
  'leafy-45': (c) => [everywhere(c.round([[0, '#9cc36a'], [0.5, '#4d8a45'], [1, '#12301f']], { cx: 0.5, cy: 0.42, r: 0.75 })), bokeh(c, ['#eaf5a8', '#c7e58a'], 40, { size: 90 }), foliage(c, { deep: '#0c2a1a', near: '#3f8a3c', light: '#b4dc74' })],
  'rivers-09': (c) => [sky(c, ['#3a78b0', '#8dbbd8', '#e9efe4'], 1000), clouds(c, 50, 800, '#ffffff', { opacity: 0.75 }), snowyPeaks(c, 1010, 200, '#5a7488', '#f4f8fa', '#3f5c78'), hill(c, crest(c, 1190, 40), '#6f9a78', '#2f6040'), river(c, 1215, ['#cfe9f0', '#2f86a8']), firs(c, (x) => 1300 + Math.abs(x - 560) * 0.62, '#1f4a34', { size: 150, from: -20, to: 250 }), firs(c, (x) => 1300 + Math.abs(x - 560) * 0.62, '#1f4a34', { size: 150, from: 850 })],
  'trees-44': (c) => [everywhere(c.down([[0, '#3c2414'], [0.35, '#b46a26'], [0.7, '#f3c268'], [0.76, '#a8662c'], [1, '#3a2012']], 0, HEIGHT)), glow(c, 560, 1150, 800, '#fff0b8', 0.7), trunks(c, '#c98a44', '#2a170e'), beams(c, 640, -200, '#fff0c0', { lean: -6 }), falling(c, '#e8812e', 110, { from: 900, size: 11 }), falling(c, '#f6c04a', 90, { from: 1400, size: 10 })],
  'water-23': (c) => [sky(c, ['#2f5f8e', '#7aa4c0', '#e8c9a8', '#ffe6bd'], 1180), sun(c, MIDDLE, 1110, 50), clouds(c, 200, 1050, '#fff2e0', { opacity: 0.55 }), waves(c, 1180, '#b0a89c', '#123a5c', '#fff0da', { x: MIDDLE })],
};

/** The scenes that the backend hands out, by category. */
export const served = {
  mosque: {
    'quay-at-night': mosque(imperial, 'night', { above: (c) => [stars(c, 1300, 300), fullMoon(c, 250, 420, 84)].join('') }),
    'quay-at-dawn': mosque(imperial, 'dawn', { above: (c) => [clouds(c, 500, 1350, '#ffd0b0', { opacity: 0.6 }), flock(c, 330, 860, 7, '#3a2a4c')].join('') }),
    'golden-quay': mosque(imperial, 'golden', { above: (c) => [sun(c, 820, 1150, 50), clouds(c, 300, 1200, '#fff0d0', { cover: 0.45, opacity: 0.6 })].join('') }),
    'domes-in-rain': mosque(imperial, 'rain', { onWater: false, ground: 1650, above: (c) => clouds(c, 0, 1300, '#d8e2e2', { opacity: 0.4 }), front: (c) => falling(c, '#eef6f6', 260, { slant: -9, size: 5 }) }),
    'spring-court': mosque(imperial, 'noon', { onWater: false, ground: 1650, above: (c) => [clouds(c, 100, 1000, '#ffffff', { opacity: 0.7 }), blossoms(c, 1110, 20, 2.75, ['#ffd9e4', '#ffc0d4', '#fff0f4'], { length: 760 })].join(''), front: (c) => [meadow(c, 'tulip', ['#d8344a', '#f0b03a', '#e8688a'], { from: 1700, count: 44 })].join('') }),
    'village-in-snow': mosque(town, 'snow', {
      onWater: false, ground: 1600, scale: 1.15, behind: (c) => [snowyPeaks(c, 1330, 170, '#7a90a6', '#ffffff', '#6f88a2'), houses(c, 1600, '#6d7683', '#f4f8fb', '#ffcf7a')].join(''),
      // The firs come in two stands, one up to 300 and one from 820, so that the building between
      // them stays in view. Each stand has its own crest, which makes the sides differ.
      front: (c) => [hill(c, crest(c, 1640, 24), '#ffffff', '#b9cad8'), firs(c, crest(c, 1890, 10), '#2f4a52', { size: 190, gap: 60, from: -20, to: 300 }), firs(c, crest(c, 1890, 10), '#2f4a52', { size: 190, gap: 60, from: 820 }), falling(c, '#ffffff', 300, { size: 6 })].join(''),
    }),
    'village-at-dusk': mosque(town, 'dusk', { onWater: false, ground: 1640, scale: 1.2, above: (c) => [stars(c, 800, 140), crescent(c, 270, 470, 46)].join(''), behind: (c) => [ranges(c, { from: 1400, to: 1500, count: 3, far: '#a8506a', near: '#3d2148' }), houses(c, 1640, '#2d1b38', '#1d1228', '#ffc56e')].join('') }),
    'village-in-spring': mosque(town, 'morning', { onWater: false, ground: 1600, scale: 1.2, above: (c) => clouds(c, 50, 1000, '#ffffff', { opacity: 0.8 }), behind: (c) => [ranges(c, { from: 1250, to: 1480, count: 4, far: '#a9c6c0', near: '#5d9060' }), houses(c, 1600, '#e0d2bc', '#b5603f', '#6b7c8c')].join(''), front: (c) => meadow(c, 'daisy', ['#ffffff', '#fff6e4'], { from: 1690, count: 70, size: 34 }) }),
    'two-minarets': mosque(town, 'golden', { options: { minarets: 2 }, scale: 1.4, above: (c) => clouds(c, 300, 1250, '#ffe9c8', { opacity: 0.6 }) }),
    'marble-at-noon': mosque(garden, 'noon', { scale: 1.5, above: (c) => clouds(c, 100, 1000, '#ffffff', { cover: 0.4, opacity: 0.8 }), behind: cypressPair(1590, '#2f6446', 470), paint: { stone: '#ece8e0', roof: '#f2efe8', shade: '#7388a2' } }),
    'marble-at-dawn': mosque(garden, 'dawn', { scale: 1.45, above: (c) => clouds(c, 500, 1300, '#ffd2b8', { opacity: 0.5 }), paint: { stone: '#cdaab4', roof: '#d9b6bb', lamps: false }, front: (c) => mist(c, 1590, 170, '#ffe0cc', 0.5) }),
    'marble-in-moonlight': mosque(garden, 'night', { scale: 1.45, above: (c) => [stars(c, 1200, 260), fullMoon(c, 760, 400, 96)].join(''), paint: { stone: '#6f8db4', roof: '#86a3c8' } }),
    'tiled-court': mosque(courtyard, 'golden', { onWater: false, ground: 1660, scale: 1.4, above: (c) => [sun(c, 230, 1080, 44), flock(c, 330, 760, 8, '#5a3c34')].join(''), paint: { stone: '#d8a26c', roof: '#4f8a6c', shade: '#5c3228' } }),
    'tower-at-night': mosque(courtyard, 'night', { onWater: false, ground: 1660, scale: 1.4, above: (c) => [stars(c, 1300, 320), crescent(c, 300, 420, 54)].join('') }),
    'earthen-at-dusk': mosque(earthen, 'dusk', { onWater: false, ground: 1620, scale: 1.5, above: (c) => stars(c, 900, 160), behind: () => '', paint: { stone: '#8a4a3c', roof: '#8a4a3c', lamps: true }, front: (c) => dunes(c, 1670, '#a85a48', '#2c142c', 2) }),
    'shell-at-noon': mosque(modern, 'noon', { scale: 1.45, above: (c) => clouds(c, 100, 1000, '#ffffff', { opacity: 0.6 }), paint: { stone: '#f2f2ee', roof: '#e8eef0' } }),
    'shell-at-night': mosque(modern, 'night', { scale: 1.45, above: (c) => stars(c, 1300, 300), paint: { stone: '#6a86b0', roof: '#4f70a0' } }),
    'arch-at-dawn': (c) => [sky(c, hours.dawn.sky, 1560), stars(c, 600, 90), group({ transform: 'translate(540 1580) scale(1.05)' }, garden(createPaints(c, { ...hours.dawn.stone, stone: '#b08a9c', roof: '#bd98a6' }))), water(c, 1580, hours.dawn.water, ''), gallery(c, '#2a1d38', '#e0a98c')],
    'arch-at-noon': (c) => [sky(c, hours.noon.sky, 1560), clouds(c, 300, 1200, '#ffffff', { opacity: 0.7 }), group({ transform: 'translate(540 1600) scale(1.1)' }, town(createPaints(c, hours.noon.stone))), rect(0, 1598, WIDTH, 330, { fill: c.down([[0, '#8fb68a'], [1, '#3f7350']], 1598, HEIGHT) }), gallery(c, '#5a3f30', '#e8c69a')],
    'blossoms-at-dawn': mosque(town, 'dawn', { scale: 1.3, above: (c) => [clouds(c, 400, 1250, '#ffdcc8', { opacity: 0.5 }), blossoms(c, -30, 60, 0.35, ['#ffd3df', '#ffe6ec', '#ffb9cd'], { length: 860 })].join('') }),
  },
  desert: {
    'dunes-at-dusk': (c) => [sky(c, ['#1c1a44', '#6a2f62', '#d8604f', '#f9b56a'], 1260), stars(c, 700, 110), dunes(c, 1290, '#e08a52', '#32142e', 5)],
    'dunes-at-noon': (c) => [sky(c, ['#2a74b4', '#7ab4d8', '#f2e4c4'], 1250), clouds(c, 100, 900, '#ffffff', { cover: 0.3, opacity: 0.6 }), dunes(c, 1280, '#f0c27e', '#8a5233', 5)],
    'dunes-by-moonlight': (c) => [sky(c, ['#050a1e', '#0f2248', '#35547e'], 1260), stars(c, 1200, 340), fullMoon(c, 740, 400, 80), dunes(c, 1300, '#7a8fb0', '#0d1a36', 5)],
  },
  mountains: {
    'peaks-at-dawn': (c) => [sky(c, ['#2c3c70', '#9a6a92', '#f5b193'], 1200), clouds(c, 200, 1000, '#ffd8cc', { opacity: 0.5 }), snowyPeaks(c, 1180, 230, '#4d5280', '#ffdccf', '#5a4a80'), mist(c, 1480, 300, '#e9c6cc', 0.6), ranges(c, { from: 1520, to: 1740, count: 3, far: '#5c5580', near: '#1d2040', rise: 80 })],
    'blue-ranges': (c) => [sky(c, ['#4f86b4', '#a9c8d8', '#f3ead8'], 1100), sun(c, 320, 820, 40), ranges(c, { from: 1020, to: 1760, count: 7, far: '#b4cdd8', near: '#12304c', rise: 120, fog: '#d8e4e6' })],
    'peaks-over-the-lake': (c) => {
      // As in 'aurora-31', the land is made once and used for the view and its reflection. The
      // crest of the firs and the top of the water share the height 1500; moving one alone would
      // part the trees from the lake.
      const shore = [snowyPeaks(c, 1300, 190, '#56748c', '#ffffff', '#486a8a'), firs(c, crest(c, 1500, 8), '#1c3f3a', { size: 84 })].join('');
      return [sky(c, ['#2d72b2', '#84b8da', '#eaf2f0'], 1400), clouds(c, 80, 950, '#ffffff', { opacity: 0.75 }), shore, water(c, 1500, ['#a8cddc', '#3f7fa4', '#123c5c'], shore)];
    },
  },
  sea: {
    'open-sea': (c) => [sky(c, ['#3c82bc', '#97c6de', '#eef4ee'], 1150), clouds(c, 60, 1000, '#ffffff', { opacity: 0.85 }), waves(c, 1150, '#7fb4c8', '#0f4a78', '#ffffff')],
    'sea-at-dusk': (c) => [sky(c, ['#1a1a48', '#74346c', '#e8694c', '#ffc070'], 1200), sun(c, 420, 1150, 54, '#fff0c0', '#ff9a50'), clouds(c, 300, 1100, '#ff9f80', { opacity: 0.5 }), waves(c, 1200, '#c8645a', '#1d1840', '#ffd0a0', { x: 420 })],
    'moon-on-the-sea': (c) => [sky(c, ['#040a1c', '#0d2346', '#2f5878'], 1200), stars(c, 1100, 240), fullMoon(c, MIDDLE, 560, 90), waves(c, 1200, '#3a6484', '#06142c', '#d8ecff', { x: MIDDLE })],
  },
  forest: {
    'autumn-avenue': (c) => [sky(c, ['#7aa0b8', '#d8d4bc', '#f8e2b0'], 1400), hill(c, crest(c, 1430, 20), '#c89a4c', '#6b4020'), ...[[250, 1480, 300], [840, 1490, 320], [90, 1640, 620], [1000, 1660, 660]].map(([x, y, height]) => tree(c, x, y, height, ['#8a3a1c', '#d0682a', '#f2b044'], '#33221a')), falling(c, '#e08838', 120, { from: 1000, size: 10 })],
    'morning-in-the-wood': (c) => [everywhere(c.down([[0, '#1d3a2c'], [0.5, '#8fb58a'], [0.74, '#e2ecb8'], [0.78, '#5d8a54'], [1, '#16301f']], 0, HEIGHT)), glow(c, 520, 1080, 700, '#fbffd6', 0.6), trunks(c, '#8fb08c', '#10241a'), beams(c, 420, -200, '#f6ffd0', { lean: 5, opacity: 0.26 })],
    'firs-in-snow': (c) => [sky(c, ['#6a8cab', '#b4c8d6', '#f3f5f4'], 1300), ranges(c, { from: 1180, to: 1280, count: 2, far: '#cfdce5', near: '#a9bfcd' }), ...[0, 1, 2].map((step) => { const line = crest(c, 1440 + step * 170, 40); return [firs(c, line, mix('#7b98a6', '#1f3c46', step / 2), { size: 150 + step * 90, gap: 46 + step * 26 }), hill(c, line, '#ffffff', '#cbd9e4', 260)].join(''); }), falling(c, '#ffffff', 320, { size: 7 })],
  },
  flowers: {
    'tulip-field': (c) => [sky(c, ['#4a90c6', '#a3cfe2', '#f6f0dc'], 1380), clouds(c, 80, 1050, '#ffffff', { opacity: 0.8 }), hill(c, crest(c, 1400, 14), '#86aa58', '#3c6a34'), meadow(c, 'tulip', ['#e0384c', '#f6b23c', '#e86a94', '#f5e3e8'], { count: 120, from: 1420, size: 44 })],
    'daisies-at-dusk': (c) => [sky(c, ['#2f3468', '#93587e', '#f09c78', '#ffd89c'], 1400), sun(c, 330, 1260, 44), hill(c, crest(c, 1430, 20), '#5f6a48', '#232c2c'), meadow(c, 'daisy', ['#fff4ea', '#ffe4d4'], { count: 110, from: 1440, size: 42, stem: '#39502f' })],
    'cherry-boughs': (c) => [sky(c, ['#78b2d8', '#bfdcea', '#f9eef0']), clouds(c, 200, 1700, '#ffffff', { opacity: 0.6 }), blossoms(c, 1110, 1840, 3.7, ['#ffc4d6', '#ffe0e8', '#ffffff'], { length: 1000 }), blossoms(c, -30, 60, 0.5, ['#ffc4d6', '#ffe0e8', '#ffffff'], { length: 900 }), falling(c, '#ffd0de', 60, { size: 9 })],
    'violet-field': (c) => [sky(c, ['#4f8cc0', '#a8cbe0', '#f4ead6'], 1320), clouds(c, 80, 1000, '#ffffff', { opacity: 0.75 }), ranges(c, { from: 1250, to: 1300, count: 2, far: '#a5bccc', near: '#76987e', rise: 40 }), rows(c, 420, 1320, { dark: '#46357c', bright: '#8a6cca', light: '#d8bcf6', earth: '#6a7a48' })],
  },
  night: {
    'milky-way': (c) => [sky(c, ['#030612', '#0a1430', '#1f3358', '#4c5a78'], 1600), galaxy(c), stars(c, 1700, 620), ranges(c, { from: 1560, to: 1760, count: 3, far: '#16233e', near: '#04070f', rise: 80 })],
    'green-lights': (c) => [sky(c, ['#040a1c', '#0b2438', '#174c54'], 1600), stars(c, 1200, 260), aurora(c, 1200, ['#5dff9f', '#3fe0d0'], 900), ranges(c, { from: 1540, to: 1660, count: 2, far: '#123a44', near: '#0a1e2c' }), firs(c, crest(c, 1770, 20), '#030a12', { size: 210, gap: 52 }), rect(0, 1765, WIDTH, 170, { fill: '#030a12' })],
    'lanterns': (c) => [everywhere(c.down([[0, '#0d0a24'], [0.6, '#3a1f4a'], [1, '#84404a']], 0, HEIGHT)), bokeh(c, ['#ffc76a', '#ff9a58', '#ffe2a4'], 70, { size: 70 }), ...[[110, 330, 50], [960, 250, 58]].map(([x, y, size]) => [rect(x - 1.5, 0, 3, y, { fill: '#caa06a' }), glow(c, x, y + size, size * 5, '#ffc56e', 0.7), path(`M${x - size * 0.4} ${y}h${size * 0.8}l${size * 0.4} ${size * 0.8}l${-size * 0.4} ${size * 1.3}h${-size * 0.8}l${-size * 0.4} ${-size * 1.3}Z`, { fill: '#ffd68a', stroke: '#8a5a2e', 'stroke-width': 5 }), path(`M${x} ${y}v${size * 2.1}M${x - size * 0.8} ${y + size * 0.8}h${size * 1.6}`, { stroke: '#8a5a2e', 'stroke-width': 4 })].join(''))],
    'moonrise': (c) => [sky(c, ['#0a1230', '#233c68', '#7a7fa0', '#d8a890']), fullMoon(c, 760, 1290, 130, '#ffe9c8'), clouds(c, 700, 1350, '#8f94b8', { opacity: 0.5 }), ranges(c, { from: 1330, to: 1720, count: 5, far: '#6f6f92', near: '#0b1226', rise: 90 })],
  },
};

/** The drawing of one scene; its id decides what is left to chance. */
export function drawScene(id, draw) {
  // The id is folded into an unsigned 32-bit seed, starting from 7: 'a' gives 7 × 31 + 97 = 314,
  // and 'ab' gives 314 × 31 + 98 = 9832. `Math.imul` and `>>> 0` keep long ids within 32 bits
  // instead of losing digits. Since order counts, renaming an id in any way draws its scene anew,
  // with other clouds, trees and stars.
  const c = createCanvas([...id].reduce((seed, letter) => (Math.imul(seed, 31) + letter.charCodeAt(0)) >>> 0, 7));
  // `draw(c)` runs before `finish`, so the gradients and blurs that a scene asks for have been
  // made on the canvas by then. The scene must return an array. `flat` opens one level, so an
  // entry may itself be a list, but not a list of lists.
  return c.finish(draw(c).flat());
}
