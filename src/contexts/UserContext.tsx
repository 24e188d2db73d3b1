import { createContext, use, useEffect, useState, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { type DeferredTask, runAfterInteractions } from '@/platform/afterInteractions';
import { setOnAuthExpired } from '@/services/apiClient';
import { wasCopied } from '@/services/deviceId';
import type { SignedOutMember } from '@/services/account/signedOutMember';
import { createUserSession, isGuestIn, type UserSession, type UserSessionState } from '@/services/account/userSession';

export type { AuthActionResult, UserProfile } from '@/services/account/userSession';

export interface UserState extends UserSessionState {
  /** True also until it is known who uses the app. */
  isGuest: boolean;
  isLoggedIn: boolean;
}
export type UserActions = UserSession['actions'];

/** The session itself never changes: only who reads its state is drawn anew. */
const SessionContext = createContext<UserSession | null>(null);

/** What a sign-in needs is loaded only then: it may not hold up the start. */
const links = {
  async signedIn() {
    const { useBookmarkStore } = await import('@/stores/bookmarkStore');
    await useBookmarkStore.getState().joinAccount();
  },
  askWhose: async (other: SignedOutMember) => (await import('@/components/profile/askWhose')).askWhose(other),
};

const askToNotifyAgain = () =>
  runAfterInteractions(() => {
    void import('@/services/account/newPhone').then(({ askToNotifyAgain: ask }) => ask()).catch(() => undefined);
  });

export function UserProvider({ children }: { children: ReactNode }) {
  const [session] = useState(() => createUserSession(links));
  useEffect(() => {
    setOnAuthExpired(session.expire);
    let atStart: DeferredTask | undefined;
    void session.start().then(() => {
      atStart = runAfterInteractions(() => void session.syncIfDue().catch(() => undefined));
    });
    const stop = session.keepInStep();
    return () => {
      atStart?.cancel();
      stop();
      setOnAuthExpired(null);
    };
  }, [session]);
  useEffect(() => wasCopied.subscribe(askToNotifyAgain), []);
  return <SessionContext value={session}>{children}</SessionContext>;
}

function useSession(hook: string): UserSession {
  const session = use(SessionContext);
  if (!session) throw new Error(`${hook} must be used within a UserProvider`);
  return session;
}

/** All that is known of who uses the app; where only that matters, `useIsGuest` draws less often. */
export function useUserState(): UserState {
  const state = useStore(useSession('useUserState').store);
  const isGuest = isGuestIn(state);
  return { ...state, isGuest, isLoggedIn: !isGuest };
}

export const useIsGuest = (): boolean => useStore(useSession('useIsGuest').store, isGuestIn);

/** What the user can do with their account. */
export const useUserActions = (): UserActions => useSession('useUserActions').actions;

export function useUser(): UserState & UserActions {
  return { ...useUserState(), ...useUserActions() };
}
