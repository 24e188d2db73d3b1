import { render, screen } from '@testing-library/react-native';
import type { ContentVerse } from '@/services/contentApi';
import { MushafPageView } from './MushafPageView';
import type { MushafReaderViewProps } from './types';

test('the sign of a quarter stands before the verse that it begins with, as in print', async () => {
  const ayetler = [25, 26].map((ayet_no) => ({ sure_id: 2, ayet_no, sayfa: 5, cuz: 1, rub: ayet_no - 23, arapca: `آ${ayet_no}` }) as ContentVerse);
  const reader = { scheme: 'light', ayetler, arabicFontSize: 24 } as unknown as MushafReaderViewProps;
  await render(<MushafPageView page={5} height={800} isOnShow={false} onShow={jest.fn()} reader={reader} />);
  expect(screen.root).toHaveTextContent(/آ25 ﴿٢٥﴾ ۞ آ26 ﴿٢٦﴾/);
});

test('a rule in the middle of a word changes its colour, not its letters', async () => {
  const ayetler = [{ sure_id: 112, ayet_no: 3, sayfa: 604, cuz: 30, arapca: 'يَلِدْ', arabic_tajweed: 'يَلِ<tajweed class=qalqalah>دْ</tajweed>' } as ContentVerse];
  const reader = { scheme: 'light', ayetler, arabicFontSize: 24, showTajweed: true } as unknown as MushafReaderViewProps;
  await render(<MushafPageView page={604} height={800} isOnShow={false} onShow={jest.fn()} reader={reader} />);
  expect(screen.getByText('\u200Dدْ')).toHaveStyle({ color: '#C62828' });
});
