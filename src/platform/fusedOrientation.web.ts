import { createHeadingReports, type FusedOrientation, UNKNOWN_ACCURACY } from './headingReports';

export type { FusedOrientation, HeadingUpdate } from './headingReports';

/**
 * So often the last heading is told again: events stop when the phone rests, but whoever smooths the heading still has to
 * come to the end of the turn. Counted rather than timed: a busy browser would let the time pass without a word.
 */
const REPEATS = 50;

const { setPlace, tell, forget, getHeading, addListener } = createHeadingReports();
let heading: number | null = null;
let repeatsLeft = 0;
let timer: ReturnType<typeof setInterval> | undefined;
let interval = 0;

function repeat() {
  if (heading === null || repeatsLeft-- <= 0) {
    clearInterval(timer);
    timer = undefined;
  } else {
    tell(heading, UNKNOWN_ACCURACY);
  }
}

function goOn() {
  repeatsLeft = REPEATS;
  timer ??= setInterval(repeat, interval);
}

/** Takes `deviceorientationabsolute`, which counts from magnetic north; plain `deviceorientation` begins anywhere. */
function read({ alpha }: DeviceOrientationEvent) {
  if (alpha === null) return;
  heading = 360 - alpha + screen.orientation.angle;
  goOn();
}

function stopListening() {
  removeEventListener('deviceorientationabsolute', read);
  clearInterval(timer);
  timer = undefined;
  heading = null;
  forget();
}

const compass: FusedOrientation = {
  isAvailable: () => true,
  async startListening(ms) {
    stopListening();
    interval = ms;
    addEventListener('deviceorientationabsolute', read);
    return true;
  },
  stopListening,
  getHeading,
  addListener,
  setPlace(place) {
    setPlace(place);
    if (heading !== null) goOn();
  },
};

/** The compass of a phone whose browser tells it; a computer's has the event, too, and never sends one. */
export const fusedOrientation: FusedOrientation | null = 'ondeviceorientationabsolute' in globalThis ? compass : null;
