import { Hono } from 'hono';
import { HIJRI_MONTHS, monthName, RAMADAN, toHijri, type HijriDate } from '../calendar/hijri.ts';
import { todayInTurkey, type Env } from '../http/context.ts';
import { dateIn } from '../http/input.ts';
import { done } from '../http/reply.ts';

const shown = (hijri: HijriDate) => ({
  day: hijri.day,
  monthNameTurkish: monthName(hijri),
  year: hijri.year,
});

export const hijriRoutes = new Hono<Env>()
  .get('/', (c) => {
    const today = toHijri(todayInTurkey(c));
    return done(c, { hijri: shown(today), isRamadan: today.month === RAMADAN });
  })
  .get('/months', (c) =>
    done(c, { months: HIJRI_MONTHS.map((turkish, index) => ({ number: index + 1, turkish })) }),
  )
  .get('/convert', (c) =>
    done(c, { hijri: shown(toHijri(dateIn(c, 'date') ?? todayInTurkey(c))) }),
  );
