import { createFastingDays, type FastingDay, type OrucumState } from '@/services/orucumRecord';
import { type Joining, joinMark, joinMarks, type Marks, marksSince } from './joining';

type Status = FastingDay['status'];

const statusesOf = (days: readonly FastingDay[]): Marks<Status> => Object.fromEntries(days.map(({ day, status }) => [day, status]));

/** A new list has a status for each day, too: only another one is somebody's mark. */
const untouched = () => statusesOf(createFastingDays());
const marksOf = ({ days }: OrucumState) => marksSince(untouched(), statusesOf(days));

/** `active` and `wasRamadan` are joined as one: Ramadan changes both at once. */
const switchOf = ({ active, wasRamadan }: Pick<OrucumState, 'active' | 'wasRamadan'>) => ({ active, wasRamadan });

const withMarks = (days: readonly FastingDay[], marks: Marks<Status>): FastingDay[] =>
  days.map((fast) => ({ ...fast, status: marks[fast.day] ?? untouched()[fast.day] ?? fast.status }));

export const fasts: Joining<OrucumState> = {
  join(mine, theirs, before) {
    const own = marksOf(mine);
    const marks = joinMarks(own, marksOf(theirs), marksOf(before), (a, b) => (b === 'completed' ? b : a));
    const isOn = joinMark(switchOf(mine), switchOf(theirs), switchOf(before));
    return { ...isOn, days: withMarks(Object.keys(own).length > 0 ? mine.days : theirs.days, marks) };
  },
  since: (before, now) => ({ ...now, days: withMarks(now.days, marksSince(marksOf(before), marksOf(now))) }),
};
