import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { ChevronLeftIcon, ChevronRightIcon } from '@/components/icons/actions';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { setDeviceAppearance } from '@/platform/doubles/appearance';
import { startLayout } from '@/platform/doubles/direction';
import { DirectionalChevron } from './DirectionalChevron';
import { ErrorBoundary } from './ErrorBoundary';
import { GradientBackground } from './GradientBackground';
import { Header } from './Header';

jest.mock('expo-linear-gradient', () => ({ LinearGradient: jest.fn(() => null) }));

const goBack = jest.fn();
const Surroundings = ({ children }: { children: ReactNode }) => (
  <NavigationContext value={{ goBack } as never}>
    <ThemeProvider>{children}</ThemeProvider>
  </NavigationContext>
);
const draw = (element: ReactNode) => render(<>{element}</>, { wrapper: Surroundings });

beforeEach(() => {
  jest.clearAllMocks();
  setDeviceAppearance('dark');
});

describe('Header', () => {
  const back = () => screen.getByRole('button', { name: 'Back' });

  it('goes back, unless the screen takes the press itself', async () => {
    const onLeftPress = jest.fn();
    await draw(<Header title="Duas" showBack />);
    await fireEvent.press(back());
    expect(goBack).toHaveBeenCalledTimes(1);

    await draw(<Header title="Duas" showBack onLeftPress={onLeftPress} />);
    await fireEvent.press(back());
    expect(onLeftPress).toHaveBeenCalledTimes(1);
    expect(goBack).toHaveBeenCalledTimes(1);
  });

  it('draws an icon without an action as a button that rests', async () => {
    await draw(<Header title="Duas" leftIcon={<Text>≡</Text>} leftLabel="Menu" />);
    await fireEvent.press(screen.getByRole('button', { name: 'Menu' }));
    expect(screen.getByRole('button', { name: 'Menu' })).toBeDisabled();
    expect(goBack).not.toHaveBeenCalled();
  });
});

describe('GradientBackground', () => {
  const night = ['#0D1B2A', '#1A1A2E', '#16213E'];
  const gradients = () => jest.mocked(LinearGradient).mock.calls.map(([{ colors }]) => colors);

  it.each([
    ['the night alone', 'dark', { timeOfDay: 'night' }, [night]],
    ['the day over the night', 'dark', { timeOfDay: 'day' }, [night, ['#4A90D9', '#87CEEB', '#E0F4FF']]],
    ['the light look', 'light', { timeOfDay: 'night' }, [['#FFF8F0', '#E8DED4']]],
    ['colours of the caller', 'light', { timeOfDay: 'night', customColors: ['red', 'blue'] }, [['red', 'blue']]],
    ['nothing of a single colour', 'dark', { timeOfDay: 'night', customColors: ['red'] }, [night]],
  ] as const)('draws %s', async (_, scheme, props, expected) => {
    setDeviceAppearance(scheme);
    await draw(<GradientBackground {...props} customColors={'customColors' in props ? [...props.customColors] : undefined} />);
    expect(gradients().slice(0, expected.length)).toEqual(expected);
  });
});

it.each([
  ['forward', false, ChevronRightIcon],
  ['forward', true, ChevronLeftIcon],
  ['back', false, ChevronLeftIcon],
  ['back', true, ChevronRightIcon],
] as const)('points %s in a layout that runs right to left: %s', async (direction, rtl, Icon) => {
  startLayout(rtl);
  const chevron = (await draw(<DirectionalChevron direction={direction} />)).toJSON();
  expect(chevron).toEqual((await draw(<Icon size={14} />)).toJSON());
  startLayout(false);
});

it('offers another try where drawing failed', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  let isBroken = true;
  const Fragile = () => {
    if (isBroken) throw new Error('broken');
    return <Text>Content</Text>;
  };
  await draw(
    <ErrorBoundary fallbackTitle="">
      <Fragile />
    </ErrorBoundary>,
  );
  expect(screen.getByText('An Error Occurred')).toBeOnTheScreen();
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(screen.getByText('An Error Occurred')).toBeOnTheScreen();

  isBroken = false;
  await act(() => fireEvent.press(screen.getByRole('button', { name: 'Try Again' })));
  expect(screen.getByText('Content')).toBeOnTheScreen();
});
