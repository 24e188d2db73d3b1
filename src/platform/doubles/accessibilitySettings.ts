type Listener = (on: boolean) => void;

function setting() {
  const listeners = new Set<Listener>();
  let current = false;
  return {
    watch(listener: Listener) {
      listeners.add(listener);
      // Off is what everyone starts from: no need to tell it.
      if (current) listener(true);
      return () => {
        listeners.delete(listener);
      };
    },
    set(on: boolean) {
      current = on;
      [...listeners].forEach((listener) => listener(on));
    },
  };
}

const motion = setting();
const transparency = setting();

export const watchReduceMotion = motion.watch;
export const watchReduceTransparency = transparency.watch;

export const setReduceMotion = motion.set;
export const setReduceTransparency = transparency.set;
