import { useEffect, useState } from 'react';

/** One thing that comes after a while, unless something else is planned, it is called off or the component closes. */
export function useLater() {
  const [later] = useState(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const cancel = () => clearTimeout(timer);
    return {
      cancel,
      plan(ms: number, work: () => void) {
        cancel();
        timer = setTimeout(work, ms);
      },
    };
  });
  useEffect(() => later.cancel, [later]);
  return later;
}
