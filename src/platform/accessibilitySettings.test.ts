import { AccessibilityInfo } from 'react-native';
import { watchReduceMotion } from './accessibilitySettings';

jest.unmock('@/platform/accessibilitySettings');

const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

let answer: (on: boolean) => void;
let change: (on: boolean) => void;

beforeEach(() => {
  jest.spyOn(AccessibilityInfo, 'isReduceMotionEnabled').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  jest.spyOn(AccessibilityInfo, 'addEventListener').mockImplementation((_, listener) => {
    change = listener as typeof change;
    return { remove: jest.fn() } as never;
  });
});

it('tells the first answer and every change, the newest last', async () => {
  const told: boolean[] = [];
  watchReduceMotion((on) => told.push(on));
  answer(true);
  await settled();
  change(false);
  expect(told).toEqual([true, false]);
});

it('drops an answer that a change has overtaken, and one that comes after the end', async () => {
  const listener = jest.fn();
  watchReduceMotion(listener);
  change(false);
  answer(true);
  await settled();
  expect(listener.mock.calls).toEqual([[false]]);

  jest.mocked(AccessibilityInfo.isReduceMotionEnabled).mockResolvedValue(true);
  const late = jest.fn();
  watchReduceMotion(late)();
  await settled();
  expect(late).not.toHaveBeenCalled();
});
