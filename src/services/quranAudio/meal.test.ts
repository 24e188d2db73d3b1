import { resetAudio, speaker } from '@/platform/doubles/audio';
import { voice } from '@/platform/doubles/speech';
import { quranAudioService as service } from '../quranAudioService';
import { passingVerse, shareOfVerse } from './playlist';
import type { QuranAudioMode } from './types';

const player = () => speaker.players.at(-1)!;
const settle = () => new Promise(setImmediate);
const sounds = () =>
  service.playlist.map(({ ayetNo, url, ttsText, passingVerses = [] }) => [
    ayetNo,
    ttsText ?? url.replace(/^.*\/(audio|tr)\//, ''),
    ...passingVerses,
  ]);

beforeEach(async () => {
  await service.stop();
  resetAudio();
  service.setMealNarrator('acikkuran');
  service.setMealAudioUrls(112, {});
  service.setMealTexts(112, {});
});

it.each([
  [600_000, 7, 30_000],
  [20_000, 10, 3000],
  [100_000, 20, 5000],
])('of %i ms each of %i verses gets %i', (durationMs, verseCount, share) => {
  expect(shareOfVerse(durationMs, verseCount)).toBe(share);
});

it.each([
  [0, 1],
  [0.49, 2],
  [0.5, 3],
  [1, 4],
])('at %d of the recording verse %i passes by', (progress, verse) => {
  expect(passingVerse([1, 2, 3, 4], progress)).toBe(verse);
});

it.each<[QuranAudioMode, string, unknown[]]>([
  ['quran', 'acikkuran', [[1, '128/ar.alafasy/6222.mp3'], [2, '128/ar.alafasy/6223.mp3']]],
  ['quran_meal', 'tts', [[1, '128/ar.alafasy/6222.mp3'], [2, '128/ar.alafasy/6223.mp3'], [2, 'Allah sameddir.']]],
  ['quran_meal', 'acikkuran', [[1, '128/ar.alafasy/6222.mp3'], [1, '112.mp3'], [2, '128/ar.alafasy/6223.mp3'], [2, '112.mp3']]],
  ['meal', 'tts', [[2, 'Allah sameddir.']]],
  ['meal', 'acikkuran', [[1, '112.mp3', 1, 2]]],
])('lines up for "%s" by "%s"', async (mode, narrator, expected) => {
  service.setMealTexts(112, { 2: 'Allah sameddir.' });
  service.setMealNarrator(narrator);
  service.setAudioMode(mode);
  await service.playSurahByNumber(112, 2);
  expect(sounds()).toEqual(expected);
});

it('gives each verse its share of the recording between the recited ones', async () => {
  service.setAudioMode('quran_meal');
  await service.playSurahByNumber(112, 4);
  player().finish();
  await settle();
  player().report({ positionMs: 2900, durationMs: 20_000 });
  expect(service.getState()).toMatchObject({ currentAyetNo: 1, audioPhase: 'meal' });
  player().report({ positionMs: 5000, durationMs: 20_000 });
  await settle();
  expect(service.getState()).toMatchObject({ currentAyetNo: 2, audioPhase: 'arabic' });
  player().finish();
  await settle();
  expect(player()).toMatchObject({ positionMs: 5000, isPlaying: true });
});

it('speaks a text at the chosen speed, then goes on; paused, it begins again', async () => {
  service.setMealNarrator('tts');
  service.setMealTexts(112, { 1: 'De ki: O, Allah’tır, tektir.', 2: 'Allah sameddir.' });
  service.setAudioMode('meal');
  await service.setPlaybackSpeed(1.5);
  await service.playSurahByNumber(112, 4);
  expect(voice.saying).toMatchObject({ text: 'De ki: O, Allah’tır, tektir.', language: 'tr-TR', rate: expect.closeTo(1.35) });
  voice.saying!.onDone();
  await settle();
  expect(voice.saying?.text).toBe('Allah sameddir.');

  const interrupted = voice.saying!;
  await service.togglePlayPause();
  expect([voice.saying, service.getState().isPlaying]).toEqual([null, false]);
  interrupted.onError();
  expect(service.getState().error).toBeNull();
  await service.togglePlayPause();
  expect(voice.saying?.text).toBe('Allah sameddir.');
});

it('keeps a preloaded recording ready until its first share, and fetches none unasked', async () => {
  service.setAudioMode('quran_meal');
  await service.preloadSurahMealAudio(112);
  expect(speaker.players).toEqual([]);
  await service.playSurahByNumber(112, 4);
  await settle();
  expect(speaker.ahead).toMatch(/tr\/112\.mp3$/);
  await service.nextVerse();
  await service.nextVerse();
  await settle();
  expect(speaker.ahead).toBeNull();
});

it('forgets a preloaded recording at a stop, and has none for the device\'s voice', async () => {
  await service.preloadSurahMealAudio(112);
  await service.stop();
  service.setMealNarrator('tts');
  await service.preloadSurahMealAudio(112);
  await settle();
  expect(speaker.ahead).toBeNull();
});

it.each([
  ['acikkuran', /tr\/113\.mp3$/],
  ['tts', /^own\.mp3$/],
])('prepares a surah for "%s" only where there is a recording', (narrator, url) => {
  service.setSurahMealAudioUrl(113, 'own.mp3');
  service.setMealNarrator(narrator);
  service.prepareMealAudioForSurah(113);
  service.setMealNarrator('acikkuran');
  expect(service.getMealAudioUrl(113, 1)).toMatch(url);
});
