/*
 * Plays adhans and notification tones as previews, of which only the newest counts, and short
 * sounds beside them. A preview goes from its public method through `play`, which stops the one
 * before, creates a player and loads the file; the player's statuses come back through `follow`
 * and end in `finish`, which stops and calls back. Tone choices and the volume schedule live in
 * two shared records, and an instance keeps copies so that they can be read without waiting.
 */
import type { VolumeSchedule } from '@/constants/notificationSettings';
import { ADHAN_SOUNDS, DEFAULT_NOTIFICATION_SOUNDS, NOTIFICATION_SOUND_FILE_NAMES, NOTIFICATION_SOUND_OPTIONS } from '@/constants/sounds';
import { createSoundPlayer, setSoundMode, type SoundPlayer, type SoundSource, type SoundStatus } from '@/platform/audio';
import { notificationSound } from '@/platform/notificationSounds';
import { storage } from '@/platform/storage';
import { createSettingsRecord } from '@/storage/settingsRecord';
import { hasWorked } from '@/utils/hasWorked';
import { createNewest } from '@/utils/newest';
import { wait } from '@/utils/wait';
import { hourNow } from '@/utils/wallClock';
import { CLICK_FILES, ROUND_FILES, SET_FILES } from './tasbihSounds';

export * from '@/constants/sounds';

type ToneChoices = Record<string, string>;
type Finished = () => void;
type Progress = (positionMs: number, durationMs: number) => void;

const DEFAULT_SCHEDULE: VolumeSchedule = {
  enabled: false,
  dayVolume: 80,
  nightVolume: 30,
  dayStartHour: 6,
  nightStartHour: 22,
  fadeInDuration: 0,
};

const TONE_VOLUME = 0.8;
const LOWEST_TONE_VOLUME = 0.1;
const FADE_START_VOLUME = 0.01;
const FADE_STEP_MS = 100;

const toneChoices = createSettingsRecord<ToneChoices>('@kestrun_notification_sound_settings', DEFAULT_NOTIFICATION_SOUNDS);
const storedSchedule = createSettingsRecord('@kestrun_volume_schedule', DEFAULT_SCHEDULE);

/**
 * An id that isn't in `ADHAN_SOUNDS` gets the file of 'adhan' instead of none.
 */
function getAdhanFile(id: string): SoundSource | undefined {
  const isAdhan = ADHAN_SOUNDS.some((sound) => sound.id === id);
  return notificationSound(NOTIFICATION_SOUND_FILE_NAMES[isAdhan ? id : 'adhan'] ?? '');
}

/**
 * Unlike for an adhan, an unknown id gets no file, and the callers then play nothing.
 */
function getToneFile(id: string): SoundSource | undefined {
  const isTone = NOTIFICATION_SOUND_OPTIONS.some((tone) => tone.id === id);
  return isTone ? notificationSound(NOTIFICATION_SOUND_FILE_NAMES[id] ?? '') : undefined;
}

/** A choice that is kept as plain text. */
function storedChoice(key: string, fallback: string) {
  // A failed read and an empty text both lead to the fallback, so `get` doesn't reject when
  // storage fails.
  return {
    get: async () => (await storage.getItem(key).catch(() => null)) || fallback,
    /** Resolves to whether it was kept. */
    set: (id: string): Promise<boolean> => hasWorked(storage.setItem(key, id)),
  };
}

const clickChoice = storedChoice('@kestrun_tasbih_click_sound', 'classic');
const roundChoice = storedChoice('@kestrun_tasbih_round_sound', 'bell');
const setChoice = storedChoice('@kestrun_tasbih_set_sound', 'complete');

/**
 * Plays the app's own sounds: one preview at a time, and short ones beside it.
 * The sound of a notification is the platform's work.
 */
export class SoundService {
  static getClickSoundFile = (id: string) => CLICK_FILES[id] ?? CLICK_FILES.classic!;
  static getRoundSoundFile = (id: string) => ROUND_FILES[id] ?? ROUND_FILES.bell!;
  static getSetSoundFile = (id: string) => SET_FILES[id] ?? SET_FILES.complete!;
  static getSelectedClickSound = clickChoice.get;
  static setSelectedClickSound = clickChoice.set;
  static getSelectedRoundSound = roundChoice.get;
  static setSelectedRoundSound = roundChoice.set;
  static getSelectedSetSound = setChoice.get;
  static setSelectedSetSound = setChoice.set;

  private sound: SoundPlayer | null = null;
  private isPlaying = false;
  private notificationSoundSettings: ToneChoices = { ...DEFAULT_NOTIFICATION_SOUNDS };
  private volumeSchedule: VolumeSchedule = { ...DEFAULT_SCHEDULE };
  private onFinished: Finished | undefined;
  private onProgress: Progress | undefined;
  private playbackPosition = 0;
  private playbackDuration = 0;
  /**
   * `begin` makes a preview the newest and returns a check that turns false once another begins or
   * `cancel` is called. What runs after an await in `play` has to ask it before touching shared
   * fields.
   */
  private readonly previews = createNewest();

  constructor() {
    toneChoices.subscribe((choices) => {
      this.notificationSoundSettings = choices;
    });
    storedSchedule.subscribe((schedule) => {
      this.volumeSchedule = schedule;
    });
    // Not awaited, so until the reads are done the getters return the defaults.
    void this.loadAllSettings();
  }

  async loadAllSettings(): Promise<void> {
    await Promise.all([this.loadNotificationSoundSettings(), this.loadVolumeSchedule()]);
  }

  async loadNotificationSoundSettings(): Promise<void> {
    // Compared by identity: the setter puts a new object here even for an unchanged choice, so a
    // read that began earlier can't overwrite it.
    const before = this.notificationSoundSettings;
    const stored = await toneChoices.read().catch(() => before);
    // What the user has chosen meanwhile is newer.
    if (this.notificationSoundSettings === before) this.notificationSoundSettings = stored;
  }

  async loadVolumeSchedule(): Promise<void> {
    const before = this.volumeSchedule;
    const stored = await storedSchedule.read().catch(() => before);
    if (this.volumeSchedule === before) this.volumeSchedule = stored;
  }

  async configureAudio(): Promise<void> {
    await setSoundMode('quieter');
  }

  /** Rejects when the choice couldn't be kept, and holds for this run alone. So does `setVolumeSchedule`. */
  async setNotificationSoundSetting(category: string, toneId: string): Promise<void> {
    this.notificationSoundSettings = { ...this.notificationSoundSettings, [category]: toneId };
    // Merges into what is stored rather than writing the copy in memory, which may still hold
    // defaults for categories not yet read.
    await toneChoices.update((choices) => ({ ...choices, [category]: toneId }));
  }

  getNotificationSoundSettings(): ToneChoices {
    return { ...this.notificationSoundSettings };
  }

  getNotificationSoundForCategory(category: string): string | undefined {
    return this.notificationSoundSettings[category] || DEFAULT_NOTIFICATION_SOUNDS[category];
  }

  async setVolumeSchedule(schedule: VolumeSchedule): Promise<void> {
    this.volumeSchedule = { ...schedule };
    await storedSchedule.update(() => schedule);
  }

  getVolumeSchedule(): VolumeSchedule {
    return { ...this.volumeSchedule };
  }

  /** 0 to 1 */
  getCurrentVolume(): number {
    const { enabled, dayVolume, nightVolume, dayStartHour, nightStartHour } = this.volumeSchedule;
    if (!enabled) return 1;
    const hour = hourNow();
    // The night runs over midnight, hence the "or": with a night from 22 to 6, hours 23 and 5 both
    // get 30 / 100 = 0.3, and hour 6 already gets 0.8.
    return (hour >= nightStartHour || hour < dayStartHour ? nightVolume : dayVolume) / 100;
  }

  /**
   * Without `keepCallbacks` the sound plays with no callbacks at all, as `play` drops those of the
   * preview before.
   */
  async playAdhan(id: string, keepCallbacks = false): Promise<void> {
    const file = id === 'silent' ? undefined : getAdhanFile(id || 'adhan');
    if (file === undefined) return;
    const volume = this.getCurrentVolume();
    await this.play(file, volume, this.volumeSchedule.fadeInDuration, keepCallbacks);
  }

  /** Brings a sound from silence to its volume in a straight line. */
  async applyFadeIn(
    sound: SoundPlayer,
    targetVolume: number,
    seconds: number,
    isOver = () => !this.isPlaying || this.sound !== sound,
  ): Promise<void> {
    // Ten steps a second, to match `FADE_STEP_MS`. 2 seconds to 0.8 give 20 steps of 0.04; 0
    // seconds give none and leave the volume as it is.
    const steps = seconds * 10;
    for (let step = 1; step <= steps; step++) {
      await wait(FADE_STEP_MS);
      // Asked after the wait, since the sound may have been stopped or replaced during it and its
      // player released.
      if (isOver()) return;
      sound.setVolume(Math.min((targetVolume / steps) * step, targetVolume));
    }
  }

  async previewSound(id: string, onFinished?: Finished): Promise<void> {
    await this.previewSoundWithProgress(id, undefined, onFinished);
  }

  async previewSoundWithProgress(id: string, onProgress?: Progress, onFinished?: Finished): Promise<void> {
    if (id === 'silent') {
      // No player will report an end, so the callback comes at once.
      onFinished?.();
      return;
    }
    this.onFinished = onFinished;
    this.onProgress = onProgress;
    await this.playAdhan(id, true);
  }

  async previewNotificationSound(toneId: string, onFinished?: Finished): Promise<void> {
    const file = getToneFile(toneId);
    if (file === undefined) return;
    this.onProgress = undefined;
    this.onFinished = onFinished;
    await this.play(file, TONE_VOLUME, 0, true);
  }

  /** Ends the preview; whoever started it isn't called back. */
  async stopAdhan(): Promise<void> {
    // Outdates the running preview, so that late statuses and a load still under way change
    // nothing more.
    this.previews.cancel();
    this.onFinished = undefined;
    this.onProgress = undefined;
    this.isPlaying = false;
    await this.unloadSound();
  }

  async unloadSound(): Promise<void> {
    const { sound } = this;
    this.sound = null;
    if (sound) release(sound);
  }

  getIsPlaying(): boolean {
    return this.isPlaying;
  }

  getPlaybackPosition(): number {
    return this.playbackPosition;
  }

  getPlaybackDuration(): number {
    return this.playbackDuration;
  }

  async seekTo(positionMs: number): Promise<void> {
    if (this.isPlaying) await this.sound?.seekTo(positionMs).catch(() => undefined);
  }

  /** Plays a sound beside the preview. */
  async playOneShot(file: SoundSource, volume = 1, fadeInSeconds = 0): Promise<void> {
    let isOver = false;
    // Can run twice, if an error status is followed by a rejected load; `release` swallows what
    // the second release throws.
    const end = () => {
      isOver = true;
      release(sound);
    };
    const sound = createSoundPlayer({ onStatus: ({ didFinish, error }) => (didFinish || error) && end() });
    sound.setVolume(fadeInSeconds > 0 ? FADE_START_VOLUME : volume);
    try {
      await sound.load(file, { play: true });
      // The fade gets a check of its own, as the default one looks at `this.sound`, which is never
      // this player.
      if (fadeInSeconds > 0) void this.applyFadeIn(sound, volume, fadeInSeconds, () => isOver);
    } catch {
      end();
    }
  }

  async playNotificationSound(toneId = 'prayer_reminder'): Promise<void> {
    const file = getToneFile(toneId);
    // The lower limit matters on a quiet night: 10 percent gives 0.1 * 0.8 = 0.08, raised to 0.1,
    // while 30 percent stays at 0.24.
    if (file !== undefined) await this.playOneShot(file, Math.max(this.getCurrentVolume() * TONE_VOLUME, LOWEST_TONE_VOLUME));
  }

  private async play(file: SoundSource, volume: number, fadeInSeconds: number, keepCallbacks: boolean): Promise<void> {
    // Read first, because `stopAdhan` clears both fields.
    const { onFinished, onProgress } = this;
    await this.stopAdhan();
    if (keepCallbacks) {
      this.onFinished = onFinished;
      this.onProgress = onProgress;
    }
    // Only after `stopAdhan`, whose `cancel` would otherwise outdate this very preview.
    const isNewest = this.previews.begin();
    try {
      await this.configureAudio();
      if (!isNewest()) return;
      const sound = createSoundPlayer({ onStatus: (status) => isNewest() && this.follow(status) });
      this.sound = sound;
      this.isPlaying = true;
      sound.setVolume(fadeInSeconds > 0 ? FADE_START_VOLUME : volume);
      await sound.load(file, { play: true });
      // Not awaited: the caller gets control back once the sound has loaded, not when it has
      // reached its full volume.
      if (isNewest() && fadeInSeconds > 0) void this.applyFadeIn(sound, volume, fadeInSeconds);
    } catch {
      // A sound that can't be played ends like one that is over, so whoever started it is called
      // back too; an outdated one stays quiet.
      if (isNewest()) this.finish();
    }
  }

  private follow({ positionMs, durationMs, didFinish, error }: SoundStatus): void {
    this.playbackPosition = positionMs;
    this.playbackDuration = durationMs;
    this.onProgress?.(positionMs, durationMs);
    if (didFinish || error) this.finish();
  }

  private finish(): void {
    // Kept before `stopAdhan` clears it. That also outdates the preview, so a second final status
    // can't call back again.
    const { onFinished } = this;
    void this.stopAdhan().then(onFinished);
  }
}

function release(sound: SoundPlayer): void {
  try {
    sound.release();
  } catch {
    // The player is gone already.
  }
}

/**
 * Importing this module creates the shared instance, and with that starts the reading of the
 * stored settings.
 */
export const soundService = new SoundService();
export default soundService;
