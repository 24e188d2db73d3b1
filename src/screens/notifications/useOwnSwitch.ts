import { useEffect, useState } from 'react';
import type { StoredRecord } from '@/storage/storedRecord';

/**
 * The switch of messages whose settings are a `record` of their own. That is on until the user says otherwise, and tells
 * whether they come; the `field` of the notification settings doesn't. Both are written when the switch is flipped.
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
