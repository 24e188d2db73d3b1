import { type ApiRequest, authFetch } from '../apiClient';
import { getDeviceId } from '../deviceId';

/** A request for the user's own records: the account's once they have signed in, else this phone's. */
export async function ownFetch<T = unknown>(path: string, options: ApiRequest = {}, timeoutMs?: number): Promise<T> {
  const headers = { ...options.headers, 'X-Device-Id': await getDeviceId() };
  return authFetch<T>(path, { ...options, headers }, timeoutMs);
}
