// The home screen's picture: the same mosque, near and cut out, to stand before any sky.
// Its tones lie between the night sky and the noon sky, so it shows against both,
// and it dissolves downwards into whatever colour is behind it.

import { createLook } from './looks.mjs';
import { mosque } from './mosque.mjs';
import { document, el, group, linear, rect } from './svg.mjs';

const WIDTH = 1080;
const HEIGHT = 2400;
const GROUND = 2040;
const SCALE = 2.14;

const haze = createLook('haze', {
  lead: { light: '#7fb3b0', mid: '#3f7a80', dark: '#1c4657', shine: '#effff9' },
  stone: { light: '#74a5a5', mid: '#3b6f78', dark: '#1f4a5a' },
  front: { light: '#3b6f78', dark: '#1f4a5a' },
  window: [[0, '#fff6dc'], [1, '#f7d69a']],
  opening: [[0, '#17394a'], [1, '#5d8583']],
  flat: {
    finial: '#ffe9b8',
    rib: 'rgba(240,255,250,0.22)',
    rim: 'rgba(240,255,250,0.6)',
    rimSoft: 'rgba(240,255,250,0.3)',
    line: 'rgba(8,30,44,0.28)',
    trim: '#5a9094',
    recess: '#193f50',
    door: '#fff1cf',
  },
});

const defs = [
  ...haze.defs,
  linear('dissolve', [[0, '#fff', 0.9], [0.5, '#fff', 0.86], [0.64, '#fff', 0.46], [0.82, '#fff', 0]], {
    x1: 0, y1: 0, x2: 0, y2: HEIGHT, gradientUnits: 'userSpaceOnUse',
  }),
  el('mask', { id: 'fade', maskUnits: 'userSpaceOnUse', x: 0, y: 0, width: WIDTH, height: HEIGHT },
    rect(0, 0, WIDTH, HEIGHT, { fill: 'url(#dissolve)' })),
];

export const home = {
  svg: document(WIDTH, HEIGHT, defs,
    group({ mask: 'url(#fade)' },
      group({ transform: `translate(${WIDTH / 2} ${GROUND}) scale(${SCALE})` }, mosque(haze.look)))),
};
