import type { Context } from 'hono';
import { dateInZone } from '../calendar/dates.ts';

/** `now` is the moment of the request in milliseconds; test controls may move it. */
export type Env = { Variables: { now: number } };
export type Ctx = Context<Env>;

/** For requests that name no place: the calendar is the Turkish one. */
export const todayInTurkey = (c: Ctx) => dateInZone('Europe/Istanbul', c.var.now);
