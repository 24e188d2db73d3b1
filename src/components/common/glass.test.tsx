import { act, render, screen } from '@testing-library/react-native';
import { BlurView } from 'expo-blur';
import { StyleSheet, Text } from 'react-native';
import { BackgroundProvider } from '@/contexts/BackgroundContext';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { setReduceTransparency } from '@/platform/doubles/accessibilitySettings';
import { GlassCard } from './GlassCard';
import { LiquidGlassCard } from './LiquidGlassCard';

jest.mock('expo-blur', () => ({ BlurView: jest.fn(() => null) }));

const card = () => StyleSheet.flatten(screen.toJSON()?.props.style);
const blurs = () => jest.mocked(BlurView).mock.calls.length > 0;

beforeEach(() => jest.clearAllMocks());
afterEach(() => act(() => setReduceTransparency(false)));

it.each([
  [true, 'rgba(255, 255, 255, 0.72)'],
  [false, '#FFFFFF'],
])('frosts a home card only over a picture: %s', async (hasBackground, backgroundColor) => {
  await render(
    <BackgroundProvider value={{ hasBackground }}>
      <GlassCard />
    </BackgroundProvider>,
    { wrapper: ThemeProvider },
  );
  expect(card()).toMatchObject({ backgroundColor, borderRadius: 16 });
  expect(blurs()).toBe(hasBackground);
});

it('turns solid as soon as the user asks for less transparency, and back', async () => {
  await render(
    <LiquidGlassCard level="element" borderRadius={0}>
      <Text>Content</Text>
    </LiquidGlassCard>,
    { wrapper: ThemeProvider },
  );
  expect(card()).toMatchObject({ backgroundColor: 'rgba(255, 255, 255, 0.72)', borderRadius: 0 });

  await act(() => setReduceTransparency(true));
  expect(card()).toMatchObject({ backgroundColor: '#FFFFFF', borderRadius: 0, padding: 12 });
  expect(screen.getByText('Content')).toBeOnTheScreen();

  await act(() => setReduceTransparency(false));
  expect(card().backgroundColor).toBe('rgba(255, 255, 255, 0.72)');
});
