import { act, render, screen } from '@testing-library/react-native';
import { Dimensions, StyleSheet, Text } from 'react-native';
import type { ColorScheme } from '@/theme/tokens';
import { Surroundings, useSurroundings } from './surroundings';

const App = ({ scheme }: { scheme: ColorScheme }) => {
  useSurroundings(scheme);
  return <Text>App</Text>;
};
const inLook = (scheme: ColorScheme) => (
  <Surroundings style={{ flex: 1 }}>
    <App scheme={scheme} />
  </Surroundings>
);
const grounds = () => screen.container.queryAll(({ props }) => props.style).flatMap(({ props }) => StyleSheet.flatten(props.style).backgroundColor ?? []);
const size = { height: 1280, scale: 2, fontScale: 1 };

it('has a ground around the app on a tablet alone, in the look that the app has', async () => {
  Dimensions.set({ window: { ...size, width: 390 } });
  const { rerender } = await render(inLook('light'));
  expect(grounds()).toEqual([]);

  await act(() => Dimensions.set({ window: { ...size, width: 800 } }));
  await rerender(inLook('light'));
  const [light] = grounds();
  await rerender(inLook('dark'));
  const [dark] = grounds();
  expect([light, dark]).toEqual([expect.any(String), expect.any(String)]);
  expect(dark).not.toBe(light);
});
