import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setScreenReader } from '@/platform/doubles/accessibilitySettings';
import { CardTexts } from './CardTexts';

test('touches go through the texts of a card, unless a screen reader looks for them', async () => {
  await render(
    <CardTexts testID="texts">
      <Text>Elif Lâm Mîm</Text>
    </CardTexts>,
  );
  expect(screen.getByTestId('texts')).toHaveStyle({ pointerEvents: 'none' });
  await act(() => setScreenReader(true));
  expect(screen.getByTestId('texts')).not.toHaveStyle({ pointerEvents: 'none' });
});
