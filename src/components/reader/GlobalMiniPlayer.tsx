/** Shows while a recitation plays away from the reader; there is none yet. */
export function GlobalMiniPlayer() {
  return null;
}
