import { useUserState } from '@/contexts/UserContext';
import { authFetch } from '@/services/apiClient';
import { entriesOf, isRecord, readText } from '@/utils/json';
import { useAnswer } from './useAnswer';

/**
 * A list that the backend keeps of the member's account, as `{[name]: [...]}`.
 * An entry without the texts that it needs is left out.
 */
export function useAccountList<Item>(path: string, name: string, ...needed: (keyof Item & string)[]) {
  const { isLoggedIn, user } = useUserState();
  const read = (list: unknown[]) => list.filter((entry) => isRecord(entry) && needed.every((text) => readText(entry[text]))) as Item[];
  return useAnswer(isLoggedIn ? [path, user?.id] : null, async () => {
    const data = await authFetch<unknown>(path);
    const list = isRecord(data) && entriesOf(data[name], read);
    if (!list) throw new Error(`No ${name} in the reply`);
    return list;
  });
}
