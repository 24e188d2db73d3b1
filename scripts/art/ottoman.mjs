// The parts of an Ottoman mosque, drawn in front elevation.
//
// Every part is built from its real geometry: the ribs of a dome are meridians
// and the windows of a drum sit on a circle, so both close up towards the edges.
// Parts take a `look`, which names the paints they use; see looks.mjs.

import { circle, group, n, path, rect } from './svg.mjs';

const RIGHT_ANGLE = Math.PI / 2;

/** An arch with a slight point, standing on `base`. */
export function archPath(cx, base, width, height) {
  const half = width / 2;
  const spring = base - height + half * 1.16;
  return (
    `M${n(cx - half)} ${n(base)}V${n(spring)}` +
    `C${n(cx - half)} ${n(spring - half * 0.62)} ${n(cx - half * 0.42)} ${n(spring - half * 0.98)} ${n(cx)} ${n(base - height)}` +
    `C${n(cx + half * 0.42)} ${n(spring - half * 0.98)} ${n(cx + half)} ${n(spring - half * 0.62)} ${n(cx + half)} ${n(spring)}` +
    `V${n(base)}Z`
  );
}

/** The crescent finial that crowns domes and minarets. */
export function finial(cx, base, size, look) {
  const ring = size * 0.2;
  const cy = base - size * 0.82;
  const gap = 0.5;
  const tip = (side) => [cx + side * ring * Math.sin(gap), cy - ring * Math.cos(gap)];
  const [lx, ly] = tip(-1);
  const [rx, ry] = tip(1);
  const inner = ring * 0.84;
  return group({ fill: look.finial }, [
    rect(cx - size * 0.022, base - size * 0.62, size * 0.044, size * 0.64),
    circle(cx, base - size * 0.12, size * 0.085),
    circle(cx, base - size * 0.32, size * 0.062),
    circle(cx, base - size * 0.48, size * 0.042),
    path(
      `M${n(lx)} ${n(ly)}A${n(ring)} ${n(ring)} 0 1 0 ${n(rx)} ${n(ry)}` +
        `A${n(inner)} ${n(inner)} 0 1 1 ${n(lx)} ${n(ly)}Z`,
    ),
  ]);
}

/** Meridians of a dome from its apex down to its base. */
function meridians(cx, base, radius, height, from, to, count) {
  let d = '';
  for (let i = 0; i <= count; i += 1) {
    const angle = from + ((to - from) * i) / count;
    const rx = radius * Math.sin(angle);
    if (Math.abs(rx) < 0.01) d += `M${n(cx)} ${n(base - height)}V${n(base)}`;
    else {
      d +=
        `M${n(cx)} ${n(base - height)}` +
        `A${n(Math.abs(rx))} ${n(height)} 0 0 ${rx > 0 ? 1 : 0} ${n(cx + rx)} ${n(base)}`;
    }
  }
  return d;
}

export function dome({ cx, base, radius, height, ribs = 0, crown = 0 }, look) {
  const outline = `M${n(cx - radius)} ${n(base)}A${n(radius)} ${n(height)} 0 0 1 ${n(cx + radius)} ${n(base)}`;
  return group({}, [
    crown ? finial(cx, base - height + crown * 0.02, crown, look) : '',
    path(`${outline}Z`, { fill: look.lead }),
    path(`${outline}Z`, { fill: look.leadShine }),
    ribs
      ? path(meridians(cx, base, radius, height, -RIGHT_ANGLE * 0.94, RIGHT_ANGLE * 0.94, ribs), {
          fill: 'none',
          stroke: look.rib,
          'stroke-width': Math.min(0.9, radius * 0.012 + 0.25),
        })
      : '',
    path(outline, { fill: 'none', stroke: look.rim, 'stroke-width': Math.min(1.3, radius * 0.02 + 0.3) }),
  ]);
}

/** A half dome seen from its side: it leans on the wall at `wall` and falls outwards. */
export function sideHalfDome({ wall, base, radius, height, side, ribs }, look) {
  const edge = wall + side * radius;
  const sweep = side > 0 ? 1 : 0;
  const arc = `M${n(wall)} ${n(base - height)}A${n(radius)} ${n(height)} 0 0 ${sweep} ${n(edge)} ${n(base)}`;
  const range = side > 0 ? [0.12, RIGHT_ANGLE * 0.92] : [-RIGHT_ANGLE * 0.92, -0.12];
  return group({}, [
    path(`${arc}H${n(wall)}Z`, { fill: side > 0 ? look.leadRight : look.leadLeft }),
    path(meridians(wall, base, radius, height, range[0], range[1], ribs), {
      fill: 'none',
      stroke: look.rib,
      'stroke-width': 0.6,
    }),
    path(arc, { fill: 'none', stroke: look.rim, 'stroke-width': 1 }),
  ]);
}

/** A round drum with windows between small buttresses. */
export function drum({ cx, base, radius, height, windows, windowHeight, windowWidth }, look) {
  let lights = '';
  let piers = '';
  for (let i = 0; i < windows; i += 1) {
    const angle = -RIGHT_ANGLE + (Math.PI * (i + 0.5)) / windows;
    const width = windowWidth * Math.cos(angle);
    if (width > windowWidth * 0.16) {
      lights += archPath(cx + radius * Math.sin(angle), base - height * 0.14, width, windowHeight);
    }
    const pier = -RIGHT_ANGLE + (Math.PI * i) / windows;
    if (i > 0) piers += `M${n(cx + radius * Math.sin(pier))} ${n(base)}v${n(-height * 0.86)}`;
  }
  return group({}, [
    rect(cx - radius, base - height, radius * 2, height, { fill: look.round }),
    path(piers, { stroke: look.line, 'stroke-width': 0.8, fill: 'none' }),
    path(lights, { fill: look.window }),
    cornice(cx, base - height, radius * 2 + 5, look),
  ]);
}

/** A thin moulding that catches the light, its top at `y`. */
export function cornice(cx, y, width, look, thickness = 3) {
  return group({}, [
    rect(cx - width / 2, y, width, thickness, { fill: look.trim }),
    rect(cx - width / 2, y, width, thickness * 0.3, { fill: look.rim }),
  ]);
}

/** A row of equal arched openings, centred on `cx`. */
export function archRow({ cx, base, pitch, count, width, height }, fill) {
  let d = '';
  for (let i = 0; i < count; i += 1) {
    d += archPath(cx + (i - (count - 1) / 2) * pitch, base, width, height);
  }
  return path(d, { fill });
}

/** A muqarnas corbel: tiers of small niches, each wider than the one below, and a parapet. */
function balcony(cx, y, shaft, look) {
  const tiers = [1.2, 1.5, 1.82];
  const step = shaft * 0.27;
  const corbel = tiers.map((ratio, index) => {
    const bottom = (shaft * (tiers[index - 1] ?? 1)) / 2;
    const top = (shaft * ratio) / 2;
    const y0 = y - index * step;
    const niches = [-0.75, -0.25, 0.25, 0.75]
      .map((at) => archPath(cx + at * bottom, y0, bottom * 0.3, step * 0.8))
      .join('');
    return [
      path(
        `M${n(cx - bottom)} ${n(y0)}C${n(cx - bottom)} ${n(y0 - step * 0.6)} ${n(cx - top)} ${n(y0 - step * 0.5)} ${n(cx - top)} ${n(y0 - step)}` +
          `H${n(cx + top)}C${n(cx + top)} ${n(y0 - step * 0.5)} ${n(cx + bottom)} ${n(y0 - step * 0.6)} ${n(cx + bottom)} ${n(y0)}Z`,
        { fill: look.round },
      ),
      path(niches, { fill: look.line }),
    ];
  });
  const width = shaft * 1.92;
  const floor = y - tiers.length * step;
  const parapet = shaft * 0.6;
  return group({}, [
    ...corbel.flat(),
    rect(cx - width / 2, floor - parapet, width, parapet, { fill: look.round }),
    rect(cx - width / 2, floor - parapet, width, shaft * 0.1, { fill: look.rim }),
    rect(cx - width / 2, floor - shaft * 0.05, width, shaft * 0.08, { fill: look.rimSoft }),
  ]);
}

/**
 * A pencil minaret. `balconies` are heights above the ground; the shaft grows a
 * little thinner above each of them, as it does in stone.
 */
export function minaret({ cx, ground, height, width, balconies, foot }, look) {
  const cone = height * 0.17;
  const crown = height * 0.05;
  const coneBase = ground - height + cone + crown;
  const parts = [];
  // Balconies go on last: their parapets hide the foot of the shaft above.
  const balconyParts = [];
  let thickness = width;
  let bottom = ground - foot;

  parts.push(
    rect(cx - width * 0.85, bottom, width * 1.7, foot, { fill: look.round }),
    path(
      `M${n(cx - width * 0.85)} ${n(bottom)}L${n(cx - width / 2)} ${n(bottom - width * 1.5)}H${n(cx + width / 2)}L${n(cx + width * 0.85)} ${n(bottom)}Z`,
      { fill: look.round },
    ),
    rect(cx - width * 0.9, bottom - 0.8, width * 1.8, 1.6, { fill: look.trim }),
  );
  bottom -= width * 1.5;

  for (const top of [...balconies.map((level) => ground - level), coneBase]) {
    const length = bottom - top;
    parts.push(
      rect(cx - thickness / 2, top, thickness, length + 0.5, { fill: look.round }),
      path(
        [-0.3, -0.08, 0.16, 0.36].map((at) => `M${n(cx + at * thickness)} ${n(top)}v${n(length)}`).join(''),
        { stroke: look.line, 'stroke-width': thickness * 0.05, fill: 'none' },
      ),
    );
    if (top !== coneBase) {
      balconyParts.push(balcony(cx, top + thickness * 0.9, thickness, look));
      thickness *= 0.86;
    }
    bottom = top;
  }

  const eaves = thickness * 0.66;
  parts.push(
    ...balconyParts,
    finial(cx, coneBase - cone + crown * 0.1, crown * 1.1, look),
    path(
      `M${n(cx - eaves)} ${n(coneBase)}Q${n(cx - eaves * 0.62)} ${n(coneBase - cone * 0.34)} ${n(cx)} ${n(coneBase - cone)}` +
        `Q${n(cx + eaves * 0.62)} ${n(coneBase - cone * 0.34)} ${n(cx + eaves)} ${n(coneBase)}Z`,
      { fill: look.cone },
    ),
    rect(cx - eaves, coneBase - 0.4, eaves * 2, 1.3, { fill: look.rim }),
  );
  return group({}, parts);
}

/** A weight tower: the slim turret that steadies the arches under the great dome. */
export function tower({ cx, base, width, height }, look) {
  const top = base - height;
  return group({}, [
    dome({ cx, base: top, radius: width * 0.5, height: width * 0.52, crown: width * 0.5 }, look),
    rect(cx - width / 2, top, width, height, { fill: look.round }),
    cornice(cx, top, width + 3, look, 2.2),
    path(archPath(cx, base - height * 0.24, width * 0.24, height * 0.42), { fill: look.window }),
  ]);
}
