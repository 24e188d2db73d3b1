import { useEffect, useState } from 'react';
import { storage } from '@/platform/storage';

/**
 * What was stored under a key when the component came up; null if there was nothing or it can't be read.
 * Undefined until that is known: what the start has read ahead is known at once.
 */
export function useStoredText(key: string): string | null | undefined {
  const [text, setText] = useState(() => storage.peek(key));
  useEffect(() => {
    if (text === undefined) void storage.getItem(key).catch(() => null).then(setText);
  }, [key, text]);
  return text;
}
