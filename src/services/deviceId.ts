import { storage } from '@/platform/storage';
import { generateUUID } from '@/platform/uuid';
import { together } from '@/utils/together';

export { generateUUID };

const KEY = '@kestrun_guest_uuid';

/**
 * The identifier of this installation, which is also the guest's. The backend keeps the device's records by it.
 * Made on first use. Rejects when it can't be read or stored: one that isn't kept would leave its records behind.
 */
export const getDeviceId = together<void, string>(async () => (await storage.getItem(KEY)) || renewDeviceId());

/** Makes this a new installation to the backend, as after the account was deleted. */
export async function renewDeviceId(): Promise<string> {
  const made = generateUUID();
  await storage.setItem(KEY, made);
  return made;
}
