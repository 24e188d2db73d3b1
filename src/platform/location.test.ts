import { enableNetworkProviderAsync, getCurrentPositionAsync, type LocationObject } from 'expo-location';
import type * as Location from './location';

jest.mock('expo-location', () => ({ Accuracy: {}, enableNetworkProviderAsync: jest.fn(), getCurrentPositionAsync: jest.fn() }));
const { getCurrentPosition } = jest.requireActual<typeof Location>('./location');

it('leaves the user all the time they need to switch the location service on', async () => {
  jest.useFakeTimers();
  const coords = { latitude: 39.92, longitude: 32.85 };
  const dialog = new Promise<void>((resolve) => setTimeout(resolve, 60_000));
  jest.mocked(enableNetworkProviderAsync).mockReturnValue(dialog);
  jest.mocked(getCurrentPositionAsync).mockImplementation(async (options) => {
    if (options?.mayShowUserSettingsDialog) await dialog;
    return { coords } as LocationObject;
  });

  const found = expect(getCurrentPosition({ mayOfferSettings: true })).resolves.toEqual(coords);
  await jest.advanceTimersByTimeAsync(60_000);
  await found;
});
