import { BAR, BELL, createRandom, createTrack, GLASS, knock, master, pluck, strike, sweep } from './instruments.mjs';

const A4 = 440;
/** Semitones above A. */
const note = (semitones) => A4 * 2 ** (semitones / 12);

/** A melody of struck notes [semitones, start]. */
const melody = (seconds, notes, partials, peak = 0.8) => () => {
  const track = createTrack(seconds);
  for (const [semitones, start] of notes) strike(track, { start, frequency: note(semitones), partials });
  return master(track, peak, 0.15);
};

function harp() {
  const track = createTrack(1.9);
  const random = createRandom(7);
  [-9, -2, 3, 7, 10].forEach((semitones, index) => pluck(track, { start: index * 0.13, frequency: note(semitones), ring: 1.3, random }));
  return master(track, 0.75, 0.3);
}

const click = (seconds, peak, play) => () => {
  const track = createTrack(seconds);
  play(track, createRandom(3));
  return master(track, peak);
};

const short = (seconds) => [[1, 1, seconds], [2.4, 0.4, seconds * 0.6]];

/** Every short sound by its file. */
export const tones = {
  'generated/notif_prayer_reminder': melody(1.6, [[7, 0], [3, 0.32]], BELL, 0.7),
  'generated/notif_prayer_time': melody(1.9, [[3, 0], [7, 0.25], [10, 0.5]], BELL, 0.9),
  'generated/notif_daily': melody(1.3, [[5, 0]], BELL, 0.6),
  'generated/notif_special_day': melody(1.9, [[3, 0], [7, 0.18], [5, 0.36], [10, 0.6]], BELL),
  'generated/notif_ramadan': melody(1.9, [[-9, 0], [-2, 0.25], [3, 0.5]], [[1, 1, 1.4], [2, 0.15, 0.7]], 0.75),
  'generated/notif_dua': harp,
  'generated/notif_gentle': melody(1.5, [[0, 0]], [[1, 1, 1.4]], 0.35),
  'generated/notif_streak': melody(1.6, [[-2, 0], [0, 0.13], [3, 0.26], [5, 0.39], [10, 0.54]], BAR),

  click: click(0.09, 0.7, (track, random) => {
    knock(track, { start: 0, seconds: 0.02, volume: 0.6, darkness: 0.3, random });
    strike(track, { start: 0, frequency: 1900, partials: short(0.07), attack: 0.0005 });
  }),
  'generated/click_wood': click(0.12, 0.75, (track, random) => {
    knock(track, { start: 0, seconds: 0.03, volume: 0.8, darkness: 0.8, random });
    strike(track, { start: 0, frequency: 720, partials: short(0.1), attack: 0.0005 });
  }),
  'generated/click_stone': click(0.09, 0.7, (track, random) => {
    knock(track, { start: 0, seconds: 0.025, volume: 0.9, darkness: 0.1, random });
    strike(track, { start: 0, frequency: 2700, partials: short(0.05), attack: 0.0005 });
  }),
  'generated/click_digital': click(0.07, 0.45, (track) => strike(track, { start: 0, frequency: 1320, partials: [[1, 1, 0.06], [3, 0.3, 0.06]] })),
  'generated/click_water': click(0.16, 0.65, (track) => sweep(track, { start: 0, from: 480, to: 1250, seconds: 0.14 })),
  'generated/click_soft': click(0.08, 0.25, (track) => strike(track, { start: 0, frequency: 520, partials: [[1, 1, 0.07]], attack: 0.006 })),

  'generated/round_bell': melody(1.6, [[15, 0]], GLASS, 0.7),
  'generated/round_chime': melody(1.5, [[12, 0], [8, 0.12], [15, 0.24]], GLASS, 0.7),
  'generated/set_complete': melody(1.7, [[3, 0], [7, 0.16], [15, 0.34]], BELL),
  'generated/set_achievement': melody(1.9, [[3, 0], [7, 0.14], [10, 0.28], [15, 0.46]], BELL),
};
