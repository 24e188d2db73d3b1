import { render, screen } from '@testing-library/react-native';
import { shortVerse } from './shortVerse';
import { VerseText } from './VerseText';

// The phone of the tests has letters twice as large.
test('large system letters enlarge the lines of a verse as much as its letters', async () => {
  await render(<VerseText style={{ fontSize: 20 }}>ذَٰلِكَ</VerseText>);
  expect(screen.getByText('ذَٰلِكَ')).toHaveStyle({ fontSize: 30, lineHeight: 60 });
  expect(screen.getByText('ذَٰلِكَ')).toHaveProp('allowFontScaling', false);
});

test.each([
  ['أَحَدٌ', 7, 'أَحَدٌ'],
  ['قُلْ هُوَ أَحَدٌ', 13, 'قُلْ هُوَ\u00A0…'],
  // Cut there when it was kept.
  ['قُلْ هُوَ أَحَ', 13, 'قُلْ هُوَ\u00A0…'],
])('"%s" cut to %i letters ends with a whole word', (text, most, short) => {
  expect(shortVerse(text, most)).toBe(short);
});
