import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet, Text } from 'react-native';
import { BackgroundProvider } from '@/contexts/BackgroundContext';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { setReduceTransparency } from '@/platform/doubles/accessibilitySettings';
import { GlassCard } from './GlassCard';
import { LiquidGlassCard } from './LiquidGlassCard';

jest.mock('@/platform/Frost', () => ({ Frost: 'Frost' }));

const card = () => StyleSheet.flatten(screen.toJSON()?.props.style);
const isFrosted = () => JSON.stringify(screen.toJSON()).includes('"Frost"');

afterEach(() => act(() => setReduceTransparency(false)));

it('frosts a home card only over a picture', async () => {
  const cardOver = (hasBackground: boolean) => (
    <BackgroundProvider value={{ hasBackground }}>
      <GlassCard />
    </BackgroundProvider>
  );
  const { rerender } = await render(cardOver(true), { wrapper: ThemeProvider });
  expect(isFrosted()).toBe(true);
  await rerender(cardOver(false));
  expect(isFrosted()).toBe(false);
  expect(card()).toMatchObject({ backgroundColor: '#FFFFFF', borderRadius: 16 });
});

it('turns solid as soon as the user asks for less transparency, and back', async () => {
  await render(
    <LiquidGlassCard level="element" borderRadius={0}>
      <Text>Content</Text>
    </LiquidGlassCard>,
    { wrapper: ThemeProvider },
  );
  expect(isFrosted()).toBe(true);

  await act(() => setReduceTransparency(true));
  expect(isFrosted()).toBe(false);
  expect(card()).toMatchObject({ backgroundColor: '#FFFFFF', borderRadius: 0, padding: 12 });
  expect(screen.getByText('Content')).toBeOnTheScreen();

  await act(() => setReduceTransparency(false));
  expect(isFrosted()).toBe(true);
});
