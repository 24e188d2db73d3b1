/** Where there is no copy, the browser asks the network: it offers "from the cache alone" only for the page's own address. */
export const KEPT_REPLY: RequestInit = { cache: 'force-cache' };
