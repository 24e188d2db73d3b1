import { act, fireEvent, render, screen } from '@testing-library/react-native';
// The card loads these when it first needs them, which takes longer than a test may.
import '@/components/share/ShareImageSheet';
import '@/services/sharePhotoCache';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { ToastProvider } from '@/contexts/ToastContext';
import { i18n } from '@/i18n';
import { copyText } from '@/platform/doubles/clipboard';
import { shareFile } from '@/platform/doubles/sharing';
import { takePicture } from '@/platform/doubles/Snapshot';
import { DailyContentCard } from './DailyContentCard';

const records = {
  verse: { arabic: 'وَالْعَصْرِ', translation: '', reference: 'Asr, 1' },
  hadith: { text: 'Make it easy.', narrator: 'Anas', source: 'Bukhari' },
  esma: { arabic: 'الرَّحْمَٰنُ', latin: 'Ar-Rahman', meaning: 'The Merciful', current: 1, total: 99 },
  dua: { category: 'Sabah Akşam', arabic: 'رَبِّ زِدْنِي عِلْمًا', translation: 'My Lord, increase me in knowledge.' },
};

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
async function press(name: string | RegExp, last = false) {
  const found = screen.getAllByRole('button', { name });
  await fireEvent.press(found.at(last ? -1 : 0)!);
  await pass(0);
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await i18n.changeLanguage('en');
  await render(
    <ThemeProvider>
      <ToastProvider>
        <DailyContentCard {...records} />
      </ToastProvider>
    </ThemeProvider>,
  );
});

it('says "copied" for two seconds after the last copy that the clipboard took', async () => {
  await press('Copy');
  expect(copyText).toHaveBeenCalledWith(`وَالْعَصْرِ\n\n\n\n— Asr, 1\n\n${i18n.t('dailyContentActions.fromApp')}`);
  await pass(1500);
  await press('Copied ✓');
  await pass(1900);
  expect(screen.getByText('Copied ✓')).toBeOnTheScreen();
  await pass(200);
  expect(screen.getByText('Copy')).toBeOnTheScreen();

  copyText.mockRejectedValueOnce(new Error('refused'));
  await press('Copy');
  expect(screen.queryByText('Copied ✓')).toBeNull();
  expect(screen.getByText('An error occurred')).toBeOnTheScreen();
});

it('says when no picture comes of a share, and leaves its sheet usable', async () => {
  await fireEvent.press(screen.getByRole('tab', { name: 'Dua' }));
  await press('Share');
  await pass(1500);
  takePicture.mockRejectedValueOnce(new Error('no memory'));
  await press('Share', true);
  await pass(3500);
  expect(shareFile).not.toHaveBeenCalled();
  expect(screen.getByText('Sharing failed')).toBeOnTheScreen();

  await press('Share', true);
  await pass(3500);
  expect(shareFile).toHaveBeenCalledWith('file:///picture.jpg', { name: 'dua.jpg', mimeType: 'image/jpeg' });
});
