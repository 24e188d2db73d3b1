/** Will keep the lock-screen countdown in step with the prayer times. */
export const LiveCountdownManager = () => null;
