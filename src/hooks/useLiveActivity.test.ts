import { act, renderHook } from '@testing-library/react-native';
import { leaveApp, returnToApp } from '@/platform/doubles/lifecycle';
import { useCountdownAllowed } from './useLiveActivity';

let mockIsAllowed = false;
jest.mock('@/platform/liveActivity', () => ({ areActivitiesEnabled: () => mockIsAllowed }));

it('notices that the user has allowed countdowns in the phone’s settings', async () => {
  const { result } = await renderHook(() => useCountdownAllowed());
  expect(result.current).toBe(false);
  await act(leaveApp);
  mockIsAllowed = true;
  await act(returnToApp);
  expect(result.current).toBe(true);
});
