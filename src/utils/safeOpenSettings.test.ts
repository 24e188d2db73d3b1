import { shownAlerts } from '@/platform/doubles/alerts';
import { openAppSettings } from '@/platform/doubles/appSettings';
import { safeOpenSettings } from './safeOpenSettings';

it('tells the user to open the settings by hand only when that fails', async () => {
  await safeOpenSettings();
  expect(openAppSettings).toHaveBeenCalledTimes(1);
  expect(shownAlerts).toEqual([]);
  openAppSettings.mockRejectedValueOnce(new Error('no such page'));
  await safeOpenSettings();
  expect(shownAlerts).toHaveLength(1);
});
