import { render, screen } from '@testing-library/react-native';
import type { ContentVerse } from '@/services/contentApi';
import { WordHighlightText } from './WordHighlightText';

const marked = 'يَلِ<tajweed class=qalqalah>دْ</tajweed>';

test.each([
  ['with the rules that the verse comes marked with', { arabic_tajweed: marked }],
  ['with rules found in it', {}],
])('%s, coloured letters stay joined to their word', async (_, fields) => {
  const verse = { sure_id: 112, ayet_no: 3, arapca: 'يَلِدْ', ...fields } as ContentVerse;
  const look = { fontSize: 24, fontFamily: '', textColor: 'black', highlightBgColor: 'red', isLightMode: true };
  await render(<WordHighlightText verse={verse} tajweedEnabled isLive={false} {...look} />);
  expect(screen.getByText('\u200Dدْ', { includeHiddenElements: true })).toBeOnTheScreen();
});
