import { act, render } from '@testing-library/react-native';
import { reportOffline } from '@/platform/doubles/network';
import { NetworkProvider } from './NetworkContext';

const mockShowToast = jest.fn();
jest.mock('./ToastContext', () => ({ useToast: () => ({ showToast: mockShowToast }) }));

const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));

it('tells of a lost and a regained connection, not of a short gap or the state at the start', async () => {
  jest.useFakeTimers();
  reportOffline(true);
  await render(<NetworkProvider>{null}</NetworkProvider>);
  await wait(3000);
  expect(mockShowToast).not.toHaveBeenCalled();

  reportOffline(false);
  await wait(3000);
  expect(mockShowToast).toHaveBeenLastCalledWith(expect.any(String), 'success', 2500);

  reportOffline(true);
  await wait(2900);
  reportOffline(false);
  await wait(3000);
  expect(mockShowToast).toHaveBeenCalledTimes(1);

  reportOffline(true);
  await wait(3000);
  expect(mockShowToast).toHaveBeenLastCalledWith(expect.any(String), 'warning', 3000);
});
