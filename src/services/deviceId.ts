import { storage } from '@/platform/storage';
import { generateUUID } from '@/platform/uuid';

export { generateUUID };

const KEY = '@kestrun_guest_uuid';

let pending: Promise<string> | undefined;

/**
 * The identifier of this installation, which is also the guest's. The backend keeps the device's records by it.
 * Made on first use. Rejects when it can't be read or stored: one that isn't kept would leave its records behind.
 */
export function getDeviceId(): Promise<string> {
  // Everyone who asks at the first start waits for the same one.
  pending ??= readOrMake().finally(() => {
    pending = undefined;
  });
  return pending;
}

async function readOrMake(): Promise<string> {
  const stored = await storage.getItem(KEY);
  if (stored) return stored;
  const made = generateUUID();
  await storage.setItem(KEY, made);
  return made;
}
