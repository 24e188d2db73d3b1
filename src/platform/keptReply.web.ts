/** Without a copy it asks the network again: browsers only say "from the cache alone" within one address. */
export const KEPT_REPLY: RequestInit = { cache: 'force-cache' };
