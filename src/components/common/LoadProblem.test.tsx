import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { reportOffline } from '@/platform/doubles/network';
import { BottomSheet } from './BottomSheet';
import { EachAlone } from './CardBoundary';
import { LoadProblem } from './LoadProblem';
import { ModalCard } from './ModalCard';

beforeEach(() => jest.useFakeTimers());
afterEach(() => act(() => reportOffline(false)));

const passAnHour = async () => {
  for (let minute = 0; minute < 60; minute++) await act(() => jest.advanceTimersByTimeAsync(60_000));
};
const retry = () => screen.getByRole('button', { name: 'Try Again' });

it('tries again when asked to, and shows that it does', async () => {
  let end = () => {};
  const onRetry = jest.fn(() => new Promise<void>((resolve) => (end = resolve)));
  await render(<LoadProblem title="Could not load hadiths" onRetry={onRetry} />, { wrapper: ThemeProvider });
  await fireEvent.press(retry());
  expect(retry()).toBeBusy();
  await fireEvent.press(retry());
  expect(onRetry).toHaveBeenCalledTimes(1);
  await act(async () => end());
  expect(retry()).not.toBeBusy();
});

it('tries again by itself: with the network, with the user, and less and less often', async () => {
  const onRetry = jest.fn().mockRejectedValue(new Error('still broken'));
  await act(() => reportOffline(true));
  await render(<LoadProblem title="Could not load hadiths" onRetry={onRetry} />, { wrapper: ThemeProvider });
  expect(screen.getByText('Check your internet connection')).toBeOnTheScreen();
  await passAnHour();
  // The card tries without a network, too: the phone may be wrong about that.
  const { length: inAnHour } = onRetry.mock.calls;
  expect(inAnHour).toBeGreaterThan(10);
  expect(inAnHour).toBeLessThan(25);

  await act(() => reportOffline(false));
  expect(onRetry).toHaveBeenCalledTimes(inAnHour + 1);
  expect(screen.queryByText('Check your internet connection')).toBeNull();

  leaveApp();
  await passAnHour();
  expect(onRetry).toHaveBeenCalledTimes(inAnHour + 1);
  await act(() => returnToApp());
  expect(onRetry).toHaveBeenCalledTimes(inAnHour + 2);
});

describe('a card that breaks', () => {
  let isBroken = true;
  const Fragile = () => {
    if (isBroken) throw new Error('broken');
    return <Text>Hadith</Text>;
  };
  beforeEach(() => {
    isBroken = true;
    jest.spyOn(console, 'error').mockImplementation(() => {});
  });

  it('goes alone, and is there again when the user comes back', async () => {
    await render(
      <EachAlone>
        <Text>05:53</Text>
        {null}
        <Fragile />
      </EachAlone>,
    );
    expect(screen.getByText('05:53')).toBeOnTheScreen();
    isBroken = false;
    await act(() => returnToApp());
    expect(screen.getByText('Hadith')).toBeOnTheScreen();
  });

  it('leaves a sheet its title and the way out', async () => {
    const onClose = jest.fn();
    await render(
      <BottomSheet visible title="Duas" onClose={onClose}>
        <Fragile />
      </BottomSheet>,
      { wrapper: ThemeProvider },
    );
    await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
    expect(onClose).toHaveBeenCalled();
    isBroken = false;
    await fireEvent.press(retry());
    expect(screen.getByText('Hadith')).toBeOnTheScreen();
  });

  it('takes no screen along from a dialog above it', async () => {
    await render(
      <>
        <Text>05:53</Text>
        <ModalCard visible label="Goal" onClose={() => {}}>
          <Fragile />
        </ModalCard>
      </>,
      { wrapper: ThemeProvider },
    );
    expect(screen.getByText('05:53')).toBeOnTheScreen();
    isBroken = false;
    await fireEvent.press(retry());
    expect(screen.getByText('Hadith')).toBeOnTheScreen();
  });
});
