import { SURAH_AYETS } from '@/utils/verseIndex';
import { buildMealSurahUrl, MEAL_NARRATORS, type MealNarratorEntry } from '../recitations';
import type { AudioPlaylistItem, RecitedVerse } from './types';

type ByVerse<T> = Readonly<Record<number, T>>;

/** Where the sound of the Turkish translation comes from: a recording of the verse, one of the surah, or a spoken text. */
export class MealSources {
  private mealNarrator = MEAL_NARRATORS[0].id;
  private readonly verseUrls = new Map<number, ByVerse<string>>();
  private readonly surahUrls = new Map<number, string>();
  private readonly texts = new Map<number, ByVerse<string>>();

  setMealNarrator(id: string): void {
    this.mealNarrator = id;
  }

  getMealNarrator(): string {
    return this.mealNarrator;
  }

  getMealNarratorInfo(id = this.mealNarrator): MealNarratorEntry {
    return MEAL_NARRATORS.find((narrator) => narrator.id === id) ?? MEAL_NARRATORS[0];
  }

  /** Recordings of single verses, by the verse's number in the surah. */
  setMealAudioUrls(surah: number, urls: ByVerse<string>): void {
    this.verseUrls.set(surah, urls);
  }

  setSurahMealAudioUrl(surah: number, url: string): void {
    this.surahUrls.set(surah, url);
  }

  /** The narrator's recording stays that of the surah, whoever is chosen later. */
  prepareMealAudioForSurah(surah: number): void {
    const url = buildMealSurahUrl(this.mealNarrator, surah);
    if (url) this.surahUrls.set(surah, url);
  }

  setMealTexts(surah: number, texts: ByVerse<string>): void {
    this.texts.set(surah, texts);
  }

  getMealText(surah: number, verse: number): string | null {
    return this.texts.get(surah)?.[verse] || null;
  }

  getMealAudioUrl(surah: number, verse: number): string | null {
    return this.verseUrls.get(surah)?.[verse] ?? this.getSurahMealUrl(surah);
  }

  protected getSurahMealUrl(surah: number): string | null {
    if (this.mealNarrator === 'tts') return null;
    return this.surahUrls.get(surah) ?? buildMealSurahUrl(this.mealNarrator, surah);
  }

  /** The verse's translation as an item to play, or nothing. */
  protected getMealItem({ verseId, surahId, ayetNo }: RecitedVerse): AudioPlaylistItem | undefined {
    const item: AudioPlaylistItem = { verseId, surahId, ayetNo, url: '', phase: 'meal' };
    if (this.mealNarrator !== 'tts') {
      const url = this.verseUrls.get(surahId)?.[ayetNo];
      if (url) return { ...item, url };
      const surahUrl = this.getSurahMealUrl(surahId);
      if (surahUrl) return { ...item, url: surahUrl, isSurahMeal: true, surahTotalVerses: SURAH_AYETS[surahId] };
    }
    const ttsText = this.getMealText(surahId, ayetNo);
    return ttsText ? { ...item, ttsText } : undefined;
  }
}
