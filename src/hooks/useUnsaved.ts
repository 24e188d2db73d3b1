import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useUserState } from '@/contexts/UserContext';

const loadUnsaved = () => import('@/services/account/accountBackup/unsaved');

/** The names of all records on this phone that its member's account lacks. Undefined until that is known, and for guests. */
export function useUnsaved(): readonly string[] | undefined {
  const { isGuest, lastSyncTime, isSyncing } = useUserState();
  const isFocused = useIsFocused();
  const [unsaved, setUnsaved] = useState<readonly string[]>();
  useEffect(() => {
    if (isGuest || isSyncing || !isFocused) return;
    let isCurrent = true;
    const find = async () => {
      const { findUnsaved } = await loadUnsaved();
      const found = await findUnsaved();
      if (isCurrent) setUnsaved(found);
    };
    void find().catch(() => undefined);
    return () => {
      isCurrent = false;
    };
  }, [isGuest, lastSyncTime, isSyncing, isFocused]);
  return isGuest ? undefined : unsaved;
}
