import { render, screen } from '@testing-library/react-native';
import { shortVerse } from './shortVerse';
import { VerseText } from './VerseText';

// In tests the phone's text size is set to double.
test.each([
  ['enlarge the lines of a verse as much as its letters', 20, 30],
  ['leave room for its longest word', 48, 57],
])('large system letters %s', async (_, fontSize, enlarged) => {
  await render(<VerseText style={{ fontSize }}>ذَٰلِكَ</VerseText>);
  expect(screen.getByText('ذَٰلِكَ')).toHaveStyle({ fontSize: enlarged, lineHeight: 2 * enlarged });
  expect(screen.getByText('ذَٰلِكَ')).toHaveProp('allowFontScaling', false);
});

test.each([
  ['أَحَدٌ', 7, 'أَحَدٌ'],
  ['قُلْ هُوَ أَحَدٌ', 13, 'قُلْ هُوَ\u00A0…'],
  // A bookmark has kept only so many letters of the verse, and half of the last word.
  ['قُلْ هُوَ أَحَ', 13, 'قُلْ هُوَ\u00A0…'],
])('"%s" cut to %i letters ends with a whole word', (text, most, short) => {
  expect(shortVerse(text, most)).toBe(short);
});
