import { wait } from '@/utils/wait';

/** Whoever taps again and again has stopped by then, and the phone is done with the first question. */
const PAUSE_MS = 500;

/**
 * A tap beside one of the system's questions takes it away unanswered, as where somebody presses the button that has brought it
 * a second time: then it comes once more. Android reports that like a "no" for good, after which it shows nothing any more.
 */
export async function askOnceMore<T extends { status: string; canAskAgain: boolean }>(ask: () => Promise<T>): Promise<T> {
  const answer = await ask();
  if (answer.status === 'granted' || answer.canAskAgain) return answer;
  await wait(PAUSE_MS);
  return ask();
}
