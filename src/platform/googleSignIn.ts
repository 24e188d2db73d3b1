/** The proof of who somebody is at Google, or null where that isn't offered: this build has no client there. */
export async function requestGoogleToken(): Promise<string | null> {
  return null;
}
