import { renderHook } from '@testing-library/react-native';
import { setReduceMotion } from '@/platform/doubles/accessibilitySettings';
import { felt } from '@/platform/doubles/haptics';
import { computeUrgencyLevel, useUrgencyState } from './useUrgencyState';

const colors = { normal: 'green', normalGradientEnd: 'gold', warning: 'orange', critical: 'red' };

const count = (remainingSeconds: number, options: { totalSeconds?: number; pulse?: boolean } = {}) =>
  renderHook(
    (left: number) => useUrgencyState({ totalSeconds: 3600, remainingSeconds: left, colors, ...options }),
    { initialProps: remainingSeconds },
  );

beforeEach(() => {
  felt.length = 0;
});
afterEach(() => setReduceMotion(false));

it.each([
  [3600, { normal: 289, warning: 288, critical: 108 }],
  [1000, { normal: 121, warning: 120, critical: 60 }],
  [86_400, { normal: 3601, warning: 3600, critical: 600 }],
])('an interval of %i seconds runs short at its own pace', (total, first) => {
  expect(computeUrgencyLevel(first.normal, total)).toBe('normal');
  expect(computeUrgencyLevel(first.warning, total)).toBe('warning');
  expect(computeUrgencyLevel(first.critical + 1, total)).toBe('warning');
  expect(computeUrgencyLevel(first.critical, total)).toBe('critical');
  expect(computeUrgencyLevel(0, total)).toBe('completed');
});

it('lets the finger feel each level it reaches, once', async () => {
  const { rerender } = await count(300);
  for (const left of [288, 287, 108, 107, 0, 3600, 100]) await rerender(left);
  expect(felt).toEqual(['light', 'medium', 'success', 'medium']);
});

it('shows the share that has passed in the colours of its level', async () => {
  const { result, rerender } = await count(900);
  expect(result.current).toMatchObject({ progress: 0.75, fillColor: 'green', fillColorEnd: 'gold' });
  await rerender(100);
  expect(result.current).toMatchObject({ level: 'critical', fillColor: 'red', fillColorEnd: 'red', isPulsing: true });
  await rerender(4000);
  expect(result.current).toMatchObject({ progress: 0, level: 'normal', isPulsing: false });
  expect((await count(10, { totalSeconds: 0 })).result.current).toMatchObject({ progress: 1, fillColor: 'green' });
});

it('holds still for those who ask for less motion, and still lets the finger feel', async () => {
  setReduceMotion(true);
  const { result } = await count(100);
  expect(result.current.isPulsing).toBe(false);
  expect(felt).toEqual(['medium']);
});
