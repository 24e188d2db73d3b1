/** Recitation alone, each verse followed by its translation, or the translation alone. */
export type QuranAudioMode = 'quran' | 'quran_meal' | 'meal';

export type AudioPhase = 'arabic' | 'meal';

/** "surah" repeats the whole list, "range" a part of it. */
export type AudioRepeatMode = 'off' | 'verse' | 'surah' | 'range';

export interface QuranAudioState {
  isPlaying: boolean;
  /** The sound is on its way, pauses between tries included. */
  isLoading: boolean;
  isBuffering: boolean;
  /** The verse's number in the whole Quran. */
  currentVerseId: number | null;
  currentSurahId: number | null;
  /** Null when nothing has been started. */
  currentAyetNo: number | null;
  positionMs: number;
  /** 0 until it is known. */
  durationMs: number;
  /** 0 to 1 */
  progress: number;
  reciter: string;
  audioMode: QuranAudioMode;
  audioPhase: AudioPhase;
  error: string | null;
}

export interface RecitedVerse {
  /** Its number in the whole Quran. */
  verseId: number;
  surahId: number;
  ayetNo: number;
  url: string;
}

/** The address is empty for a text that the device speaks. */
export interface AudioPlaylistItem extends RecitedVerse {
  phase: AudioPhase;
  ttsText?: string;
  /** The sound is one for the whole surah, and this verse gets an equal share of it… */
  isSurahMeal?: boolean;
  surahTotalVerses?: number;
  /** …or it plays through while these verses pass by. */
  passingVerses?: number[];
}

/** A verse as a reader's list has it. */
export interface PlaylistVerse {
  sure_id: number;
  ayet_no: number;
  /** The surah's name in the reader's language. */
  sure_adi: string;
}
