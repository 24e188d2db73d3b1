import { createSignal } from '@/utils/signal';

function setting() {
  const changed = createSignal<[on: boolean]>();
  let current = false;
  return {
    watch(listener: (on: boolean) => void) {
      // Off is what everyone starts from: no need to tell it.
      if (current) listener(true);
      return changed.subscribe(listener);
    },
    set(on: boolean) {
      current = on;
      changed.emit(on);
    },
  };
}

const motion = setting();
const transparency = setting();
const screenReader = setting();

export const watchReduceMotion = motion.watch;
export const watchReduceTransparency = transparency.watch;
export const watchScreenReader = screenReader.watch;

export const setReduceMotion = motion.set;
export const setReduceTransparency = transparency.set;
export const setScreenReader = screenReader.set;
