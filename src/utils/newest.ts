import { useEffect, useState } from 'react';

/** Tells whether the request that began with it is still the newest of its kind. */
export type IsNewest = () => boolean;

export interface Newest {
  /** Begins a request: every earlier one has lost its say. */
  begin(): IsNewest;
  /** Takes their say from all requests under way, as when a screen closes or the user answers by hand. */
  cancel(): void;
}

/**
 * Only the newest request answers: late replies, fixes and searches are dropped.
 *
 *     const isNewest = searches.begin();
 *     const found = await search(text);
 *     if (isNewest()) show(found);
 */
export function createNewest(): Newest {
  let latest = 0;
  return {
    begin() {
      const mine = ++latest;
      return () => mine === latest;
    },
    cancel() {
      latest++;
    },
  };
}

/** Only the newest request of a component answers, and none once it is closed. */
export function useNewest(): Newest {
  const [newest] = useState(createNewest);
  useEffect(() => () => newest.cancel(), [newest]);
  return newest;
}
