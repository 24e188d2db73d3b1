/** How it ended, where a failure is no more than a "no". Never rejects. */
export const hasWorked = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );
