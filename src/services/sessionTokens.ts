import { secureStore } from '@/platform/secureStore';
import { createTaskQueue } from '@/utils/taskQueue';

export const SECURE_KEYS = {
  AUTH_TOKEN: 'kestrun_auth_token',
  REFRESH_TOKEN: 'kestrun_refresh_token',
} as const;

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

/** After a sign-in. Without a refresh token an earlier one stays. */
export function saveTokens(token: string, refreshToken?: string): Promise<void> {
  return inTurn(() => write(token, refreshToken));
}

/** After a sign-out. */
export function clearTokens(): Promise<void> {
  return inTurn(async () => {
    await secureStore.removeItem(SECURE_KEYS.AUTH_TOKEN);
    await secureStore.removeItem(SECURE_KEYS.REFRESH_TOKEN);
  });
}

/** Stores renewed tokens, unless the session they continue has ended meanwhile; tells whether it did. */
export function replaceTokens(usedRefreshToken: string, token: string, refreshToken?: string): Promise<boolean> {
  return inTurn(async () => {
    if ((await secureStore.getItem(SECURE_KEYS.REFRESH_TOKEN)) !== usedRefreshToken) return false;
    await write(token, refreshToken);
    return true;
  });
}
