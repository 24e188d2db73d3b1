import { speak as say, stop } from 'expo-speech';

export interface Speech {
  language: string;
  /** 1 is the voice's own speed. */
  rate: number;
  onDone(): void;
  /** Browsers call it also when the speech is stopped. */
  onError(): void;
}

/** Reads a text aloud with the device's voice; what it was saying before ends. */
export function speak(text: string, speech: Speech): void {
  stopSpeaking();
  // With a country behind the language Android would read in the phone's own.
  say(text, { ...speech, language: speech.language.split('-')[0] });
}

export function stopSpeaking(): void {
  void stop().catch(() => undefined);
}
