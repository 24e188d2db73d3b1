import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppProviders } from '@/contexts/AppProviders';
import { openLink } from '@/platform/links';
import { getDeviceId } from '@/services/deviceId';
import { ContactScreen } from './ContactScreen';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true, useNavigation: () => ({}) }));

it('a mail and the screen tell by which id the backend keeps a guest’s records, but not all of it', async () => {
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Network request failed'));
  await render(
    <AppProviders>
      <ContactScreen />
    </AppProviders>,
  );
  const whole = await getDeviceId();
  const id = whole.slice(0, 13);
  expect(await screen.findByText(id)).toBeOnTheScreen();
  await act(async () => fireEvent.press(screen.getByRole('button', { name: /^Email Support/ })));
  const [address] = jest.mocked(openLink).mock.lastCall!;
  expect(decodeURIComponent(address)).toContain(`\nDevice: ${id}\n`);
  expect(whole.length).toBeGreaterThan(id.length);
});
