import { secureStore } from '@/platform/secureStore';
import { createTaskQueue } from '@/utils/taskQueue';

export const SECURE_KEYS = {
  AUTH_TOKEN: 'kestrun_auth_token',
  REFRESH_TOKEN: 'kestrun_refresh_token',
} as const;

/** As the backend issues them. */
export interface AuthTokenPair {
  token: string;
  refreshToken?: string;
}

// A renewal may end while the user signs out or in: their writes never mix.
const inTurn = createTaskQueue();

export function readTokens(): Promise<{ token: string | null; refreshToken: string | null }> {
  return inTurn(async () => ({
    token: await secureStore.getItem(SECURE_KEYS.AUTH_TOKEN),
    refreshToken: await secureStore.getItem(SECURE_KEYS.REFRESH_TOKEN),
  }));
}

async function write(token: string, refreshToken: string | undefined): Promise<void> {
  // Renewing voids the old refresh token. Were the app closed between the two writes, the new one must be there.
  if (refreshToken) await secureStore.setItem(SECURE_KEYS.REFRESH_TOKEN, refreshToken);
  await secureStore.setItem(SECURE_KEYS.AUTH_TOKEN, token);
}

/** After a sign-in. Nothing of an earlier session stays. */
export function saveTokenPair(token: string, refreshToken?: string): Promise<void> {
  return inTurn(async () => {
    if (!refreshToken) await secureStore.removeItem(SECURE_KEYS.REFRESH_TOKEN);
    await write(token, refreshToken);
  });
}

/** After a sign-out. */
export function clearTokens(): Promise<void> {
  return inTurn(async () => {
    // Both at once: a token that can't be removed doesn't keep the other.
    await Promise.all(Object.values(SECURE_KEYS).map((key) => secureStore.removeItem(key)));
  });
}

/** Stores renewed tokens, unless the session they continue has ended meanwhile; tells whether they were stored. */
export function replaceTokens(usedRefreshToken: string, token: string, refreshToken?: string): Promise<boolean> {
  return inTurn(async () => {
    if ((await secureStore.getItem(SECURE_KEYS.REFRESH_TOKEN)) !== usedRefreshToken) return false;
    await write(token, refreshToken);
    return true;
  });
}
