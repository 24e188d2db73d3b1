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
