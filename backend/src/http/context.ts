import type { Context } from 'hono';

/** `now` is the moment of the request in milliseconds; test controls may move it. */
export type Env = { Variables: { now: number } };
export type Ctx = Context<Env>;
