import { onTimeUp } from './timeUp';

/** Rejects when the work hasn't settled in time. The work itself goes on, its result is lost. */
export async function withTimeout<T>(work: Promise<T>, timeoutMs: number, message: string): Promise<T> {
  let callOff = () => {};
  const late = new Promise<never>((_, reject) => {
    callOff = onTimeUp(timeoutMs, () => reject(new Error(message)));
  });
  try {
    return await Promise.race([work, late]);
  } finally {
    callOff();
  }
}
