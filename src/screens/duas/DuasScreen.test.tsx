import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { storage } from '@/platform/storage';
import { EsmaScreen } from '../esma/EsmaScreen';
import { DuasScreen } from './DuasScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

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
