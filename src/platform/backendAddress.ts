/** Where a build without an address of its own looks for the backend: the emulator's way to the computer it runs on. */
export const DEFAULT_BACKEND = 'http://10.0.2.2:8787';
