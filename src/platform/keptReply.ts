/** For a request that is content with the copy of an earlier reply, of whatever age. Where there is none it fails. */
export const KEPT_REPLY: RequestInit = { headers: { 'Cache-Control': 'only-if-cached, max-stale' } };
