// An imperial mosque seen from its courtyard: a great dome on four half domes,
// corner domes, weight towers, a domed arcade and four pencil minarets.
// One unit is a hundredth of the great dome's radius; the ground is y = 0.

import { archPath, archRow, cornice, dome, drum, minaret, sideHalfDome, tower } from './ottoman.mjs';
import { group, n, path, rect } from './svg.mjs';

const pair = (draw) => [draw(-1), draw(1)];

function minarets(look) {
  return {
    inner: pair((side) =>
      minaret(
        { cx: side * 206, ground: 0, height: 545, width: 15, foot: 150, balconies: [262, 336, 404] },
        look,
      ),
    ),
    outer: pair((side) =>
      minaret({ cx: side * 278, ground: 0, height: 430, width: 13, foot: 74, balconies: [214, 292] }, look),
    ),
  };
}

function greatDome(look) {
  return [
    dome({ cx: 0, base: -298, radius: 100, height: 88, ribs: 20, crown: 42 }, look),
    drum(
      { cx: 0, base: -264, radius: 104, height: 34, windows: 24, windowWidth: 6, windowHeight: 21 },
      look,
    ),
  ];
}

/** The square under the great dome, with the stepped arch that frames the front half dome. */
function crossing(look) {
  const steps = '-116 -238H-100V-250H-82V-264H82V-250H100V-238H116';
  return [
    ...pair((side) => tower({ cx: side * 121, base: -206, width: 25, height: 62 }, look)),
    path(`M-116 -160V${steps.slice(5)}V-160Z`, { fill: look.wall }),
    path(`M${steps}`, { fill: 'none', stroke: look.rim, 'stroke-width': 1 }),
  ];
}

function halfDomes(look) {
  return [
    ...pair((side) =>
      sideHalfDome({ wall: side * 116, base: -166, radius: 76, height: 58, side, ribs: 6 }, look),
    ),
    path('M-97 -160V-176A97 80 0 0 1 97 -176V-160Z', { fill: look.recess }),
    path('M-97 -176A97 80 0 0 1 97 -176', { fill: 'none', stroke: look.rimSoft, 'stroke-width': 1 }),
    dome({ cx: 0, base: -180, radius: 87, height: 68, ribs: 16 }, look),
    // The tier that carries the half domes.
    rect(-196, -166, 392, 28, { fill: look.wall }),
    cornice(0, -167, 398, look, 2.2),
    drum(
      { cx: 0, base: -150, radius: 89, height: 30, windows: 19, windowWidth: 5.6, windowHeight: 17 },
      look,
    ),
    ...pair((side) => [
      dome({ cx: side * 163, base: -166, radius: 29, height: 25, ribs: 8, crown: 17 }, look),
      drum(
        { cx: side * 163, base: -138, radius: 31, height: 28, windows: 9, windowWidth: 5, windowHeight: 15 },
        look,
      ),
    ]).flat(),
    ...[-58, 58, 0].map((cx) =>
      dome({ cx, base: -138, radius: cx ? 27 : 33, height: cx ? 16 : 19, ribs: 8 }, look),
    ),
  ];
}

function prayerHall(look) {
  return [
    rect(-198, -138, 396, 138, { fill: look.wall }),
    cornice(0, -139, 402, look, 3.4),
    archRow({ cx: 0, base: -108, pitch: 23, count: 16, width: 9, height: 19 }, look.window),
    cornice(0, -101, 396, look, 1.6),
  ];
}

/** The arcade of the courtyard, a small dome over every bay, the gate in the middle. */
function arcade(look) {
  const pitch = 38;
  const bays = [-6, -5, -4, -3, -2, -1, 1, 2, 3, 4, 5, 6];
  const at = (bay) => bay * pitch + (bay > 0 ? 6 : -6);
  const openings = bays.map((bay) => archPath(at(bay), 0, 27, 44)).join('');
  const columns = bays.map((bay) => `M${n(at(bay) - pitch / 2)} 0v-56`).join('');
  return [
    ...bays.map((bay) => dome({ cx: at(bay), base: -64, radius: 15, height: 12, ribs: 6, crown: 8 }, look)),
    rect(-254, -64, 508, 64, { fill: look.front }),
    cornice(0, -65, 514, look, 2.6),
    path(openings, { fill: look.opening }),
    path(openings, { fill: 'none', stroke: look.rimSoft, 'stroke-width': 0.7 }),
    path(columns, { fill: 'none', stroke: look.line, 'stroke-width': 0.8 }),
    dome({ cx: 0, base: -90, radius: 21, height: 18, ribs: 8, crown: 15 }, look),
    rect(-27, -88, 54, 88, { fill: look.front }),
    cornice(0, -90, 59, look, 3),
    path(archPath(0, 0, 34, 74), { fill: look.opening }),
    path(archPath(0, 0, 34, 74), { fill: 'none', stroke: look.rim, 'stroke-width': 1 }),
    path(archPath(0, 0, 18, 40), { fill: look.door }),
  ];
}

export function mosque(look) {
  const { inner, outer } = minarets(look);
  return group({}, [
    ...inner,
    ...greatDome(look),
    ...crossing(look),
    ...halfDomes(look),
    ...prayerHall(look),
    ...outer,
    ...arcade(look),
  ]);
}
