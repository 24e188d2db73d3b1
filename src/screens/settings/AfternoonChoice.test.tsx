import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { AfternoonChoice } from './AfternoonChoice';

let mockMethod: string;
let mockTimes: Partial<Record<string, string>>;
jest.mock('@/contexts/CalculationMethodContext', () => ({ useCalculationMethod: () => ({ method: mockMethod, madhab: 'hanafi' }) }));
jest.mock('@/hooks/usePrayerTimes', () => ({
  usePrayerTimes: ({ madhab }: { madhab: string }) => {
    const ikindi = mockTimes[madhab];
    // Without a network there is the built-in day.
    return { prayerTimes: { ikindi: ikindi ?? '15:52' }, isFallback: !ikindi };
  },
}));

const ONE_FOR_ALL = 'With this method, Asr begins at the same time for everybody here.';

it.each([
  ['each its own time', 'mwl', { shafi: '14:44', hanafi: '15:16' }, ["Earlier (Shafi'i, Maliki, Hanbali), 14:44", 'Later (Hanafi), 15:16']],
  ['no choice where the authority prints one time, as in Bosnia', 'mwl', { shafi: '14:10', hanafi: '14:10' }, []],
  ['the choice alone without a network', 'mwl', { hanafi: '15:16' }, ["Earlier (Shafi'i, Maliki, Hanbali)", 'Later (Hanafi), 15:16']],
  ['no choice by Turkey’s times, without a network, too', 'diyanet', {}, []],
])('offers %s', async (_, method, times, offered) => {
  [mockMethod, mockTimes] = [method, times];
  const onSelect = jest.fn();
  await render(<AfternoonChoice onSelect={onSelect} />, { wrapper: ThemeProvider });
  const choices = screen.queryAllByRole('radio');
  expect(choices.map((choice) => choice.props['aria-label'] ?? choice.props.accessibilityLabel)).toEqual(offered);
  expect(screen.queryByText(ONE_FOR_ALL) === null).toBe(offered.length > 0);
  if (!choices[0]) return;
  await fireEvent.press(choices[0]);
  expect(onSelect).toHaveBeenCalledWith('shafi');
});
