import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { openLink } from '@/platform/links';
import { getDeviceId } from '@/services/deviceId';
import { ContactScreen } from './ContactScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

it('a mail tells the id by which the backend keeps a guest’s records, and the screen says so', async () => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  await render(
    <AppProviders>
      <ContactScreen />
    </AppProviders>,
  );
  const id = await getDeviceId();
  expect(await screen.findByText(id)).toBeOnTheScreen();
  await act(async () => fireEvent.press(screen.getByRole('button', { name: /^Email Support/ })));
  const [address] = jest.mocked(openLink).mock.lastCall!;
  expect(decodeURIComponent(address)).toContain(`\nDevice: ${id}\n`);
});
