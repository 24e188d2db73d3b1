/**
 * How far something lies above its ground: a card on the page, a button on a card, a bar above everything. Never an
 * `elevation`, which a browser doesn't draw, nor Android below glass.
 */
export const shadows = {
  sm: { boxShadow: '0 1px 3px rgba(0, 0, 0, 0.08)' },
  md: { boxShadow: '0 2px 8px rgba(0, 0, 0, 0.14)' },
  lg: { boxShadow: '0 4px 18px rgba(0, 0, 0, 0.22)' },
  glow: {
    primary: { boxShadow: '0 0 12px rgba(0, 150, 136, 0.4)' },
    accent: { boxShadow: '0 0 12px rgba(232, 232, 85, 0.4)' },
    moon: { boxShadow: '0 0 35px rgba(255, 250, 205, 0.7)' },
    sun: { boxShadow: '0 0 40px rgba(255, 200, 0, 0.9)' },
  },
};
