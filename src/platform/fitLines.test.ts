import { linesAt, nextScale, type FitLimits } from './fitLines';

/** How a text ends up that takes `lines` lines at full size: narrower letters need fewer lines. */
function fit(lines: number, limits: FitLimits) {
  let scale = 1;
  for (let tried = 0; tried !== scale; ) {
    tried = scale;
    scale = nextScale(scale, Math.ceil(lines * scale), limits);
  }
  const shown = Math.min(Math.ceil(lines * scale), linesAt(scale, limits));
  return { scale, isWhole: shown === Math.ceil(lines * scale), height: shown * scale * limits.lineHeight };
}

const limits = { numberOfLines: 4, minimumFontScale: 0.65, lineHeight: 46 };

it('keeps its size while the lines do, and shrinks no further than it must', () => {
  expect(fit(4, limits)).toMatchObject({ scale: 1, isWhole: true });
  expect(fit(5, limits).scale).toBeGreaterThan(0.75);
  expect(fit(20, limits)).toMatchObject({ scale: 0.65, isWhole: false });
});

it('gives a text that is too long even so the room there is', () => {
  expect(fit(12, { ...limits, room: 430 })).toMatchObject({ scale: 0.65, isWhole: true });
  const longest = fit(24, { ...limits, room: 430 });
  expect(longest.isWhole).toBe(true);
  expect(longest.height).toBeLessThanOrEqual(430);
  expect(fit(200, { ...limits, room: 430 })).toMatchObject({ scale: 0.325, isWhole: false });
});
