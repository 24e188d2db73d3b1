// Instruments that write into a track of samples between -1 and 1.

export const RATE = 22_050;

/** Random numbers that are the same on every run, and so are the sounds. */
export function createRandom(seed) {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4_294_967_296;
  };
}

export const createTrack = (seconds) => new Float32Array(Math.round(seconds * RATE));

function write(track, start, seconds, sampleAt) {
  const first = Math.round(start * RATE);
  const length = Math.min(Math.round(seconds * RATE), track.length - first);
  for (let i = 0; i < length; i++) track[first + i] += sampleAt(i / RATE, i);
}

/** A string that was plucked: noise that runs round a loop and loses its edge. */
export function pluck(track, { start, frequency, volume = 0.5, ring = 2.5, random }) {
  // The loop's filter delays by half a sample.
  const period = RATE / frequency - 0.5;
  const size = Math.ceil(period) + 1;
  const loop = new Float32Array(size);
  let last = 0;
  for (let i = 0; i < size; i++) {
    // Softened noise sounds like a finger, and raw noise like a plectrum.
    last += 0.45 * (random() * 2 - 1 - last);
    loop[i] = last;
  }
  const decay = 0.001 ** (1 / (ring * frequency));
  let before = 0;
  write(track, start, ring, (time, i) => {
    const place = i + size - period;
    const whole = Math.floor(place);
    const part = place - whole;
    const sample = loop[whole % size] * (1 - part) + loop[(whole + 1) % size] * part;
    loop[i % size] = decay * 0.5 * (sample + before);
    before = sample;
    return sample * volume * Math.min(1, time / 0.004) * Math.min(1, (ring - time) / 0.05);
  });
}

/** A reed flute through a whole breath of notes, each gliding into the next. */
export function blow(track, { notes, volume = 0.3, random }) {
  const start = notes[0].start;
  const end = notes.at(-1).start + notes.at(-1).seconds;
  let note = 0;
  let frequency = notes[0].frequency;
  let phase = 0;
  let breath = 0;
  let level = 0;
  write(track, start, end - start + 0.3, (time) => {
    const now = start + time;
    while (notes[note + 1]?.start <= now) note++;
    const age = now - notes[note].start;
    frequency += (notes[note].frequency - frequency) * 0.002;
    const tremble = 1 + 0.006 * Math.min(1, Math.max(0, age - 0.5)) * Math.sin(2 * Math.PI * 4.6 * now);
    phase += (2 * Math.PI * frequency * tremble) / RATE;
    const wanted = now > end ? 0 : 0.75 + 0.25 * Math.min(1, age * 3);
    level += (wanted - level) * 0.0009;
    breath += 0.25 * (random() * 2 - 1 - breath);
    const tone = Math.sin(phase) + 0.22 * Math.sin(2 * phase) + 0.12 * Math.sin(3 * phase);
    return volume * level * (tone + 0.12 * breath);
  });
}

/** Anything struck: partials [ratio, volume, seconds until silence]. */
export function strike(track, { start, frequency, volume = 0.4, partials = BELL, attack = 0.003 }) {
  for (const [ratio, share, seconds] of partials) {
    write(track, start, seconds, (time) => {
      const fade = Math.exp((-6 * time) / seconds) * Math.min(1, time / attack) * Math.min(1, (seconds - time) / 0.02);
      return volume * share * fade * Math.sin(2 * Math.PI * frequency * ratio * time);
    });
  }
}

export const BELL = [[1, 1, 1.3], [2, 0.3, 0.8], [3.01, 0.14, 0.5]];
export const GLASS = [[1, 1, 1.4], [2.76, 0.4, 0.9], [5.4, 0.2, 0.5]];
export const BAR = [[1, 1, 0.7], [3.9, 0.25, 0.25]];

/** A tone that moves from one height to another. */
export function sweep(track, { start, from, to, seconds, volume = 0.5 }) {
  let phase = 0;
  write(track, start, seconds, (time) => {
    phase += (2 * Math.PI * from * (to / from) ** (time / seconds)) / RATE;
    return volume * Math.sin(phase) * Math.sin(Math.PI * Math.min(1, time / seconds) ** 0.4);
  });
}

/** A burst of noise; the darker, the softer what is hit. */
export function knock(track, { start, seconds, volume, darkness, random }) {
  let sample = 0;
  write(track, start, seconds, (time) => {
    sample += (1 - darkness) * (random() * 2 - 1 - sample);
    return volume * sample * Math.exp((-7 * time) / seconds);
  });
}

/** The room of a large dome. */
export function addRoom(track, share) {
  const dry = track.slice();
  for (const [delay, echo] of [[0.0297, 0.8], [0.0371, 0.79], [0.0411, 0.78], [0.0437, 0.77]]) {
    const size = Math.round(delay * RATE);
    const loop = new Float32Array(size);
    let soft = 0;
    for (let i = 0; i < track.length; i++) {
      const sample = loop[i % size];
      soft += 0.45 * (sample - soft);
      loop[i % size] = dry[i] + soft * echo;
      track[i] += (sample * share) / 4;
    }
  }
}

/**
 * Brings the loudest moment to a level, and lets the end fade rather than break off.
 * With `drive` what is quieter comes up: a call has to be heard from a pocket.
 */
export function master(track, peak, fadeSeconds = 0.01, drive = 0.01) {
  const loudest = track.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  const fade = fadeSeconds * RATE;
  return track.map((sample, i) => {
    const level = Math.tanh((drive * sample) / loudest) / Math.tanh(drive);
    return level * peak * Math.min(1, (track.length - 1 - i) / fade);
  });
}
