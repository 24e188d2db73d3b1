import { type Joining, joinMarks, type Marks, marksSince } from './joining';

const marksOf = (ids: readonly string[]): Marks<true> => Object.fromEntries(ids.map((id) => [`id ${id}`, true]));
const idsOf = (marks: Marks<true>) => Object.keys(marks).map((mark) => mark.slice('id '.length));

export const favorites: Joining<string[]> = {
  join: (mine, theirs, before) => idsOf(joinMarks(marksOf(mine), marksOf(theirs), marksOf(before))),
  since: (before, now) => idsOf(marksSince(marksOf(before), marksOf(now))),
};
