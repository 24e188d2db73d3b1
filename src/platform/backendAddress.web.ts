/** The backend hands out the browser's build itself. */
export const DEFAULT_BACKEND = window.location.origin;
