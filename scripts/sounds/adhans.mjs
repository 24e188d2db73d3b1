import { addRoom, blow, createRandom, createTrack, master, pluck } from './instruments.mjs';

// Melodies that keep the place of recorded adhans. They are played, never sung.

/** The steps of each makam above its ground note, in commas, of which an octave has 53. */
const MAKAMS = {
  hijaz: [0, 5, 17, 22, 31, 39, 44],
  rast: [0, 9, 17, 22, 31, 40, 48],
  saba: [0, 8, 13, 18, 31, 36, 45],
  ussak: [0, 8, 13, 22, 31, 35, 44],
  segah: [0, 5, 14, 22, 31, 36, 49],
  // For the short reminder: five notes that always agree.
  other: [0, 9, 17, 31, 40],
};

/** Where a breath begins and ends, in steps: up to the octave and home again. */
const ARCH = [[0, 3], [3, 4], [2, 3], [4, 4], [4, 6], [7, 4], [5, 7], [7, 4], [4, 2], [3, 0]];
const BREATH_SECONDS = 8;

/**
 * @param {{ makam: keyof typeof MAKAMS, seconds: number, isBlown: boolean, ground: number, seed: number }} adhan
 */
export function adhan({ makam, seconds, isBlown, ground, seed }) {
  const random = createRandom(seed);
  const steps = MAKAMS[makam];
  const frequencyOf = (step) => {
    const octave = Math.floor(step / steps.length);
    return ground * 2 ** (octave + steps[step - octave * steps.length] / 53);
  };

  const breaths = compose(Math.max(2, Math.round(seconds / BREATH_SECONDS)), random);
  const written = breaths.flat().reduce((sum, note) => sum + note.seconds + note.rest, 0);
  const stretch = (seconds - 1.5) / written;
  const track = createTrack(seconds);
  let start = 0;
  for (const breath of breaths) {
    const notes = breath.map(({ step, seconds: length, rest }) => {
      const note = { start, frequency: frequencyOf(step), seconds: length * stretch };
      start += (length + rest) * stretch;
      return note;
    });
    if (isBlown) blow(track, { notes, random });
    else notes.forEach((note) => playString(track, note, frequencyOf(0), random));
  }
  addRoom(track, isBlown ? 0.5 : 0.35);
  // Strings stay softer, as MP3 overshoots the sharp edge of a plucked one.
  return isBlown ? master(track, 0.9, 1, 1) : master(track, 0.75, 1, 4);
}

/** Breaths of notes that walk to their goal and rest there. */
function compose(count, random) {
  const rounds = Math.max(1, Math.round(count / ARCH.length));
  return Array.from({ length: count }, (_, index) => {
    const isLast = index === count - 1;
    const [from, goal] = isLast ? ARCH.at(-1) : ARCH[Math.floor((index / count) * rounds * ARCH.length) % ARCH.length];
    const notes = [];
    let step = from;
    const walk = 3 + Math.floor(random() * 4);
    for (let i = 0; i < walk || Math.abs(step - goal) > 1; i++) {
      notes.push({ step, seconds: [0.35, 0.5, 0.5, 0.8][Math.floor(random() * 4)], rest: 0 });
      const towards = Math.sign(goal - step) || (random() < 0.5 ? 1 : -1);
      step = Math.max(-1, step + (random() < 0.75 ? towards : -towards));
    }
    // A short turn before the long note.
    notes.push({ step: goal + 1, seconds: 0.2, rest: 0 }, { step: goal, seconds: isLast ? 4 : 2.4 + random(), rest: 1.1 });
    return notes;
  });
}

/** A long note is struck again, ever softer, over the ground note. */
function playString(track, { start, frequency, seconds }, ground, random) {
  pluck(track, { start, frequency, volume: 0.5, ring: Math.min(3, seconds + 1.2), random });
  if (seconds < 1.5) return;
  pluck(track, { start, frequency: ground / 2, volume: 0.35, ring: 3.5, random });
  for (let time = 0.7, volume = 0.32; time < seconds - 0.4; time += 0.6, volume *= 0.8) {
    pluck(track, { start: start + time, frequency, volume, ring: 1.8, random });
  }
}
