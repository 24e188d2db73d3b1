import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { type DeferredTask, runAfterInteractions } from '@/platform/afterInteractions';
import { onForeground } from '@/platform/lifecycle';
import { setOnAuthExpired } from '@/services/apiClient';
import { createUserSession, type UserSession, type UserSessionState } from '@/services/userSession';

export type { AuthActionResult, UserProfile } from '@/services/userSession';

export interface UserState extends UserSessionState {
  /** Also until the user is known. */
  isGuest: boolean;
  isLoggedIn: boolean;
}
export type UserActions = UserSession['actions'];

const StateContext = createContext<UserState | null>(null);
const ActionsContext = createContext<UserActions | null>(null);

/** Taken when they are needed: neither may hold up the start. */
const links = {
  async signedIn() {
    const { useBookmarkStore } = await import('@/stores/bookmarkStore');
    await useBookmarkStore.getState().joinAccount();
  },
  restore: async (records: Record<string, unknown>) => (await import('@/services/accountBackup')).restoreBackup(records),
};

export function UserProvider({ children }: { children: ReactNode }) {
  const [session] = useState(() => createUserSession(links));
  const state = useStore(session.store);
  useEffect(() => {
    setOnAuthExpired(session.expire);
    const syncIfDue = () => void session.syncIfDue().catch(() => undefined);
    let atStart: DeferredTask | undefined;
    void session.start().then(() => {
      atStart = runAfterInteractions(syncIfDue);
    });
    const stop = onForeground(syncIfDue);
    return () => {
      atStart?.cancel();
      stop();
      setOnAuthExpired(null);
    };
  }, [session]);

  const isLoggedIn = state.user !== null && !state.user.isGuest;
  return (
    <ActionsContext value={session.actions}>
      <StateContext value={{ ...state, isGuest: !isLoggedIn, isLoggedIn }}>{children}</StateContext>
    </ActionsContext>
  );
}

/** Who uses the app. */
export function useUserState(): UserState {
  const state = use(StateContext);
  if (!state) throw new Error('useUserState must be used within a UserProvider');
  return state;
}

/** What they can do with their account. */
export function useUserActions(): UserActions {
  const actions = use(ActionsContext);
  if (!actions) throw new Error('useUserActions must be used within a UserProvider');
  return actions;
}

export function useUser(): UserState & UserActions {
  return { ...useUserState(), ...useUserActions() };
}
