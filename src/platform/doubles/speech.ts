import type { Speech } from '../speech';

/** What is being said, with the callbacks for a test to call. */
export const voice = { saying: null as (Speech & { text: string }) | null };

export function speak(text: string, speech: Speech): void {
  voice.saying = { ...speech, text };
}

export function stopSpeaking(): void {
  voice.saying = null;
}
