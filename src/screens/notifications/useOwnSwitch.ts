import { useEffect, useState } from 'react';
import type { StoredRecord } from '@/storage/storedRecord';

/**
 * A switch of messages that have settings of their own. Those are on until the user says otherwise, so they tell what
 * is in force, and not the switch's field. Both are written when it is flipped.
 */
export function useOwnSwitch<T extends { enabled: boolean }>(record: StoredRecord<T>, field: boolean) {
  const [isOn, setOn] = useState(field);
  useEffect(() => {
    record.read().then(
      ({ enabled }) => setOn(enabled),
      () => undefined,
    );
    return record.subscribe(({ enabled }) => setOn(enabled));
  }, [record]);
  return [isOn, setOn] as const;
}
