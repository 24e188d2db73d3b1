import { createStore } from 'zustand/vanilla';

/** Whether the phone has dropped an adhan since the app was last open, as one does that stops apps to save its battery. */
export const hasLostAdhan = createStore<boolean>()(() => false);
