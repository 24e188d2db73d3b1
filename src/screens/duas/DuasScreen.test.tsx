import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { storage } from '@/platform/storage';
import { EsmaScreen } from '../esma/EsmaScreen';
import { HadithsScreen } from '../hadiths/HadithsScreen';
import { DuasScreen } from './DuasScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

const DUA = { id: 1, kategori: 'yemek', baslik: 'İftar duası', arapca: 'اَللّٰهُمَّ', okunusu: 'Allâhümme', anlami: 'Allah’ım' };
const HADITH = { id: 1, text: 'Ameller niyetlere göredir.', source: { book: 'Buhârî', number: 1, narrator: 'Hz. Ömer' } };

test.each([
  ['duas', DuasScreen, ['İftar duası', 'اَللّٰهُمَّ', 'Allâhümme', 'Allah’ım']],
  ['hadiths', HadithsScreen, [/Ameller/, 'Buhârî', /Ömer/]],
])('a screen reader finds each text of the %s, for none lies inside a card that speaks for itself', async (_, Screen, texts) => {
  jest.useFakeTimers();
  await storage.setItem('@kestrun_selected_language', 'tr');
  globalThis.fetch = (async (address: string) => {
    const data = /duas\/cat/.test(address) ? { kategoriler: ['yemek'] } : /duas/.test(address) ? { dualar: [DUA] } : { hadisler: [HADITH] };
    return { ok: true, status: 200, headers: { get: () => null }, json: async () => ({ success: true, data }) };
  }) as never;
  await render(
    <AppProviders>
      <Screen />
    </AppProviders>,
  );
  await act(() => jest.advanceTimersByTimeAsync(1000));
  for (const text of texts) {
    let around = screen.getAllByText(text).at(-1)!.parent;
    for (; around; around = around.parent) expect(around.props.accessible).not.toBe(true);
  }
});

test.each([
  ['duas', DuasScreen, 'Search duas...'],
  ['names', EsmaScreen, 'Search names...'],
])('a search among %s that could not be loaded counts nothing', async (_, Screen, field) => {
  jest.useFakeTimers();
  await storage.setItem('@kestrun_selected_language', 'en');
  globalThis.fetch = async () => {
    throw new TypeError('Network request failed');
  };
  await render(
    <AppProviders>
      <Screen />
    </AppProviders>,
  );
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  await settle();
  const opener = screen.queryByRole('button', { name: 'Name search field' });
  if (opener) await fireEvent.press(opener);
  await fireEvent.changeText(screen.getByPlaceholderText(field), 'mercy');
  await settle();
  expect(screen.getByRole('button', { name: 'Try Again' })).toBeOnTheScreen();
  expect(screen.queryByText(/\b0\b/)).toBeNull();
});
