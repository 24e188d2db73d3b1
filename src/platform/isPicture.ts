/** How PNG, JPEG and WebP files begin. */
const SIGNATURES = ['\x89PNG', '\xFF\xD8', 'RIFF'];

/** Tells a picture from the error page that some servers and hotel networks send in its place, by its first bytes. */
export function isPicture(head: Uint8Array): boolean {
  const start = String.fromCharCode(...head);
  return SIGNATURES.some((signature) => start.startsWith(signature));
}
