import { felt, haptics } from '@/platform/doubles/haptics';
import { storage } from '@/platform/storage';
import { setHapticsEnabled, triggerHaptic } from './haptics';

afterEach(() => {
  jest.restoreAllMocks();
  felt.length = 0;
});

it('plays a light touch for a kind that it does not know', () => {
  triggerHaptic('error');
  triggerHaptic('toString' as never);
  triggerHaptic();
  expect(felt).toEqual(['error', 'light', 'light']);
});

it('goes on when the phone refuses, at once or later', async () => {
  jest.spyOn(haptics, 'heavy').mockImplementationOnce(() => {
    throw new Error('no motor');
  });
  jest.spyOn(haptics, 'light').mockRejectedValueOnce(new Error('busy'));
  triggerHaptic('heavy');
  triggerHaptic('light');
  await new Promise((resolve) => setTimeout(resolve, 0));
});

it('lets nothing be felt while the user has switched it off', async () => {
  await setHapticsEnabled(false);
  triggerHaptic('success');
  expect([felt, await storage.getItem('@kestrun_haptics')]).toEqual([[], 'false']);
  await setHapticsEnabled(true);
  triggerHaptic('success');
  expect(felt).toEqual(['success']);
});
