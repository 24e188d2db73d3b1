import { render, screen } from '@testing-library/react-native';
import type { ContentVerse } from '@/services/contentApi';
import { WordHighlightText } from './WordHighlightText';

const marked = { arabic_tajweed: 'لَمْ يَلِ<tajweed class=qalqalah>دْ</tajweed>' };

test.each([
  ['with the rules that the verse comes marked with', marked, false],
  ['with the same ones while it is recited', marked, true],
  ['with rules found in it', {}, false],
])('%s, coloured letters stay joined to their word', async (_, fields, isLive) => {
  const verse = { sure_id: 112, ayet_no: 3, arapca: 'لَمْ يَلِدْ', ...fields } as ContentVerse;
  const look = { fontSize: 24, fontFamily: '', textColor: 'black', highlightBgColor: 'red', isLightMode: true };
  await render(<WordHighlightText verse={verse} tajweedEnabled isLive={isLive} {...look} />);
  const letter = screen.getByText('\u200Dدْ', { includeHiddenElements: true });
  expect(letter).toBeOnTheScreen();
  if (fields === marked) expect(letter).toHaveStyle({ color: '#E65100' });
});
