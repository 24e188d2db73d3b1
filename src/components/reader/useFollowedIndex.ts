import { useState } from 'react';

/** The page on show: the user's own choice, until the recitation reaches another one. `recited` is -1 when nothing is recited here. */
export function useFollowedIndex(opening: number, recited: number) {
  const [index, setIndex] = useState(recited >= 0 ? recited : opening);
  const [seen, setSeen] = useState(recited);
  if (recited !== seen) {
    setSeen(recited);
    if (recited >= 0) setIndex(recited);
  }
  return [index, setIndex] as const;
}
