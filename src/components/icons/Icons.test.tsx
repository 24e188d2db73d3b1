import { render, screen } from '@testing-library/react-native';

import * as Icons from './Icons';

const { AyahMarker, ...drawings } = Icons;
const ownColors = [
  'BellNotificationIcon',
  'GoogleIcon',
  'LocationPinGradientIcon',
  'MosqueGradientIcon',
  'PaletteIcon',
  'SunGradientIcon',
];

// The drawing surface gets colours as signed 32-bit numbers.
const red = `"payload":${0xffff0000 | 0}`;

const drawn = () => JSON.stringify(screen.toJSON());
const drawing = async (icon: React.ReactElement) => {
  await render(icon);
  return drawn();
};

test.each(Object.entries(drawings))('%s takes the size and colour it is given', async (name, Icon) => {
  await render(<Icon size={37} color="#FF0000" strokeWidth={1} variant="outline" />);

  expect(screen.toJSON()).toMatchObject({ props: { bbWidth: 37, bbHeight: 37 } });
  expect(drawn().includes(red)).toBe(!ownColors.includes(name));
});

test('tab icons are filled unless told otherwise, the six dots are rings', async () => {
  const { HomeIcon, MoreIcon } = Icons;
  expect(await drawing(<HomeIcon />)).toBe(await drawing(<HomeIcon variant="filled" strokeWidth={5} />));
  expect(await drawing(<HomeIcon />)).not.toBe(await drawing(<HomeIcon variant="outline" />));
  expect(await drawing(<MoreIcon />)).toBe(await drawing(<MoreIcon variant="outline" strokeWidth={1.5} />));
});

test.each([
  [7, '٧', 40],
  [10, '١٠', 35],
  [99, '٩٩', 35],
  [286, '٢٨٦', 30],
])('verse %i is numbered %s', async (number, digits, fontSize) => {
  await render(<AyahMarker size={100} number={number} color="#00796B" numberColor="" />);
  expect(screen.getByText(digits)).toHaveStyle({ fontSize, color: '#00796B' });
});
