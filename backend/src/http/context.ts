import type { Context } from 'hono';
import type { SendMail } from '../accounts/mail.ts';
import type { Session } from '../accounts/sessions.ts';
import { dateInZone } from '../calendar/dates.ts';

export type Env = {
  Variables: {
    /** The moment of the request in milliseconds; test controls may move it. */
    now: number;
    /** The test that asks; without one "". */
    scope: string;
    sendMail: SendMail;
    /** Of a signed-in user. */
    session?: Session;
  };
};
export type Ctx = Context<Env>;

/** For requests that name no place: the calendar is the Turkish one. */
export const todayInTurkey = (c: Ctx) => dateInZone('Europe/Istanbul', c.var.now);
