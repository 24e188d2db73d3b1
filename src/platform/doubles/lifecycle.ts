import { createSignal } from '@/utils/signal';

const foreground = createSignal();
const background = createSignal();
let inForeground = true;

export const onForeground = foreground.subscribe;
export const onBackground = background.subscribe;
export const isInForeground = () => inForeground;

export function leaveApp(): void {
  inForeground = false;
  background.emit();
}

export function returnToApp(): void {
  inForeground = true;
  foreground.emit();
}
