import { felt, haptics } from '@/platform/doubles/haptics';
import { triggerHaptic } from './haptics';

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
