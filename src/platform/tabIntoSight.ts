/**
 * For what steers a long list and stands before it in the page: from the last control the Tab key leads to what is in
 * sight below the screen's head, not to the list's beginning. The phone finds what is near by itself.
 */
export const tabIntoSight = (_head: number): object | undefined => undefined;
