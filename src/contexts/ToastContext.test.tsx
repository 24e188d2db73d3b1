import { act, renderHook, screen } from '@testing-library/react-native';
import { Animated } from 'react-native';
import { felt } from '@/platform/doubles/haptics';
import { ToastProvider, useToast, type ToastContextValue } from './ToastContext';

let toasts: ToastContextValue;
const drawn = jest.fn(useToast);

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const show = (...toast: Parameters<ToastContextValue['showToast']>) => act(() => toasts.showToast(...toast));

beforeEach(async () => {
  jest.useFakeTimers();
  felt.length = 0;
  toasts = (await renderHook(drawn, { wrapper: ToastProvider })).result.current;
  drawn.mockClear();
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

it('shows a message for its time, without drawing the screens anew', async () => {
  await show('Saved');
  await pass(2499);
  expect(screen.getByText('Saved')).toBeOnTheScreen();
  await pass(1000);
  expect(screen.queryByText('Saved')).toBeNull();
  expect(felt).toEqual([]);
  expect(drawn).not.toHaveBeenCalled();
});

it('gives a message that replaces another its own cue and its full time', async () => {
  await show('Offline', 'warning', 3000);
  await pass(2900);
  await show('Online', 'success');
  expect(screen.queryByText('Offline')).toBeNull();
  expect(felt).toEqual(['warning', 'success']);
  await pass(2400);
  expect(screen.getByText('Online')).toBeOnTheScreen();
  await pass(1000);
  expect(screen.queryByText('Online')).toBeNull();
});

describe('while a message is leaving', () => {
  // Unit tests skip animations: here the leaving lasts until the test ends it.
  type End = (result: { finished: boolean }) => void;
  let endLeaving: End | undefined;
  beforeEach(async () => {
    const leaving = { start: (onEnd?: End) => (endLeaving = onEnd) };
    jest.spyOn(Animated, 'parallel').mockReturnValueOnce(leaving as never);
    await show('First', 'info', 1000);
    await pass(1000);
    expect(screen.getByText('First')).toBeOnTheScreen();
  });

  it('the next one comes to stay', async () => {
    await show('Second');
    await act(() => endLeaving?.({ finished: true }));
    await pass(2400);
    expect(screen.getByText('Second')).toBeOnTheScreen();
  });

  it('it goes even if a layer that closes cuts that short', async () => {
    await act(() => endLeaving?.({ finished: false }));
    expect(screen.queryByText('First')).toBeNull();
  });
});

it('takes a message away at once when asked', async () => {
  await show('Saved');
  await act(() => toasts.hideToast());
  expect(screen.queryByText('Saved')).toBeNull();
});
