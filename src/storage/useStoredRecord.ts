import { useEffect, useState } from 'react';
import type { StoredRecord } from './storedRecord';

/** What is stored, whoever writes it; at first as if there were nothing. */
export function useStoredRecord<T>({ empty, read, subscribe }: StoredRecord<T>): T {
  const [value, setValue] = useState(empty);
  useEffect(() => {
    const stopListening = subscribe(setValue);
    read().then(setValue, () => undefined);
    return stopListening;
  }, [read, subscribe]);
  return value;
}
