import { createContext, use, type ReactNode } from 'react';

interface UserState {
  isGuest: boolean;
}

const UserContext = createContext<UserState | null>(null);

/** There are no accounts yet: everybody is a guest. */
const GUEST: UserState = { isGuest: true };

export function UserProvider({ children }: { children: ReactNode }) {
  return <UserContext value={GUEST}>{children}</UserContext>;
}

export function useUserState(): UserState {
  const state = use(UserContext);
  if (!state) throw new Error('useUserState must be used within a UserProvider');
  return state;
}
