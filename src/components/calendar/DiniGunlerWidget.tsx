/** Will list the next holy days; draws nothing yet. */
export const DiniGunlerWidget = () => null;
