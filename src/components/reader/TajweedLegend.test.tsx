import { render, screen } from '@testing-library/react-native';
import { i18n } from '@/i18n';
import { TajweedLegend } from './TajweedLegend';

test.each([
  [false, 'light', '#FF2D55'],
  [false, 'dark', '#FF375F'],
  [true, 'light', '#E64A19'],
  [true, 'dark', '#FF7043'],
] as const)('a rule has the colour that it has in a verse (marked: %s, %s)', async (isMarked, scheme, backgroundColor) => {
  await render(<TajweedLegend isMarked={isMarked} scheme={scheme} />);
  const [dot] = screen.getByText(i18n.t('reader.tajweed_ghunnah')).parent!.children;
  expect(dot).toHaveStyle({ backgroundColor });
});
