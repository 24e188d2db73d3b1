/** Whether the work succeeded, for callers to whom a failure is just a "no". Never rejects. */
export const hasWorked = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );
