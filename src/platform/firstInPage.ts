/** Not needed here: the phone's screen reader goes by what stands where on the screen. */
export const firstInPage = undefined;
