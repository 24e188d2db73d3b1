/** How long a position, and an address, may take. */
export const LOCATION_TIMEOUT_MS = 10_000;
