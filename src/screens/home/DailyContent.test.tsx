import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { i18n } from '@/i18n';
import { storage } from '@/platform/storage';
import { DailyContent } from './DailyContent';

const mockNavigate = jest.fn();
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({ navigate: mockNavigate }) }));

const INCOMPLETE = {
  esma: { sira: 6, arapca: 'السَّلَامُ', okunusu: 'As-Salam' },
  dua: { arapca: 'رَبِّ زِدْنِي عِلْمًا' },
  hadiths: { text: 'Make it easy.' },
  verses: { sure_id: 103, sure_adi: 'Asr', ayet_no: 1, meal: 'By time.' },
};

test('what comes incomplete gets no meaning and no source of another text', async () => {
  jest.useFakeTimers();
  await storage.setItem('@kestrun_selected_language', 'en');
  globalThis.fetch = (async (address: string) => {
    const data = Object.entries(INCOMPLETE).find(([name]) => address.includes(`/content/${name}`))?.[1];
    return { ok: true, json: async () => ({ success: true, data }) };
  }) as unknown as typeof fetch;
  await render(
    <AppProviders>
      <DailyContent prayer={{ key: 'gunes', name: 'Sunrise', time: '07:17' }} />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(500));

  for (const text of ['As-Salam', 'رَبِّ زِدْنِي عِلْمًا', 'Make it easy.']) expect(screen.getByText(text)).toBeOnTheScreen();
  for (const key of ['fallbackEsmaMeaning', 'fallbackDuaMeaning', 'fallbackDuaCategory', 'fallbackNarrator'] as const) {
    expect(screen.queryByText(i18n.t(`dailyContent.${key}`))).toBeNull();
  }
  // There is no prayer at sunrise.
  expect(screen.queryByText(/sunrise/i)).toBeNull();
  // A verse that came without its Arabic isn't shown: another stands in.
  expect(screen.queryByText('By time.')).toBeNull();
  expect(screen.getByText(i18n.t('dailyContent.fallbackVerse'))).toBeOnTheScreen();
  // The verse that stands in can be read in its surah, too: somebody may press before the day's own is there.
  await fireEvent.press(screen.getByRole('button', { name: i18n.t('dailyContentActions.readInQuran') }));
  expect(mockNavigate).toHaveBeenCalledWith('SurahDetail', expect.objectContaining({ surah: { n: 11 }, scrollToVerse: 114 }));
});
