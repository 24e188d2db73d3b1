// Paints for the architecture. Light falls from the upper left, softly.

import { linear, radial } from './svg.mjs';

const ACROSS = { x1: 0, y1: 0, x2: 1, y2: 0 };

/** Builds a look and the gradients behind it; `id` keeps two looks in one picture apart. */
export function createLook(id, tones) {
  const url = (name) => `url(#${id}-${name})`;
  const { lead, stone, front = stone } = tones;
  const defs = [
    linear(
      `${id}-lead`,
      [[0, lead.light], [0.5, lead.mid], [1, lead.dark]],
      { x1: 0.25, y1: 0, x2: 0.72, y2: 1 },
    ),
    radial(
      `${id}-leadShine`,
      [[0, lead.shine, 0.5], [0.4, lead.shine, 0.16], [1, lead.shine, 0]],
      { cx: 0.35, cy: 0.24, r: 0.6 },
    ),
    linear(`${id}-leadLeft`, [[0, lead.mid], [0.3, lead.light], [1, lead.dark]], { x1: 0, y1: 0.4, x2: 1, y2: 0.7 }),
    linear(`${id}-leadRight`, [[0, lead.mid], [1, lead.dark]], { x1: 0, y1: 0, x2: 1, y2: 0.6 }),
    linear(
      `${id}-round`,
      [[0, stone.mid], [0.28, stone.light], [0.62, stone.mid], [1, stone.dark]],
      ACROSS,
    ),
    linear(`${id}-wall`, [[0, stone.mid], [1, stone.dark]]),
    linear(`${id}-front`, [[0, front.light], [1, front.dark]]),
    linear(`${id}-cone`, [[0, lead.mid], [0.32, lead.light], [1, lead.dark]], ACROSS),
    linear(`${id}-window`, tones.window),
    linear(`${id}-opening`, tones.opening),
  ];
  return {
    defs,
    look: {
      lead: url('lead'),
      leadShine: url('leadShine'),
      leadLeft: url('leadLeft'),
      leadRight: url('leadRight'),
      round: url('round'),
      wall: url('wall'),
      front: url('front'),
      cone: url('cone'),
      window: url('window'),
      opening: url('opening'),
      ...tones.flat,
    },
  };
}

/** Paints only what shines. Blurred and laid over the building, that gives the glow. */
export function glowLook(colour, dim = colour) {
  const dark = {};
  for (const name of [
    'lead', 'leadShine', 'leadLeft', 'leadRight', 'round', 'wall', 'front', 'cone',
    'finial', 'rib', 'rim', 'rimSoft', 'line', 'trim', 'recess',
  ]) {
    dark[name] = 'none';
  }
  return { ...dark, window: colour, opening: dim, door: colour };
}
