import { render, screen } from '@testing-library/react-native';
import { Frost } from './Frost';

it.each([
  ['a wash of white', 'light', 'rgba(255, 255, 255, 0.72)', 'rgba(254,254,254,0.81)'],
  ['a dense dark', 'dark', '#1C1C1EFF', 'rgba(28,28,30,1.00)'],
] as const)('lays %s over the haze of the blur that it spares', async (_, scheme, color, backgroundColor) => {
  await render(<Frost scheme={scheme} intensity={40} color={color} borderRadius={22} />);
  expect(screen.toJSON()).toHaveStyle({ backgroundColor, borderRadius: 22 });
});
