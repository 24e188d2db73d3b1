import { render, screen } from '@testing-library/react-native';
import { FitText } from './FitText';
import { LimitedText } from './LimitedText';

const size = { fontSize: 10, lineHeight: 15 };

// In tests the phone's text size is set to double.
test.each([
  ['a text', LimitedText],
  ['one that shrinks to its room', FitText],
])('the lines of %s grow no further than its letters', async (_, Limited) => {
  await render(<Limited maxFontSizeMultiplier={1.2} style={size}>İmsak</Limited>);
  const text = screen.getByText('İmsak');
  expect(text).toHaveStyle({ fontSize: 12, lineHeight: 18 });
  expect(text).toHaveProp('allowFontScaling', false);
});
