/*
 * Drives the sound service against an audio double that records its players and can delay or fail
 * a load. Fake timers set the hour that the volume schedule sees and step through a fade. The
 * tests then look at the newest player, at the callbacks or at what a second service reads back.
 * The app's package configuration is checked against the sound tables as well.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { VolumeSchedule } from '@/constants/notificationSettings';
import { resetAudio, speaker } from '@/platform/doubles/audio';
import { storage } from '@/platform/storage';
import { ADHAN_SOUNDS, FAJR_RECOMMENDED_SOUNDS, NOTIFICATION_SOUND_FILE_NAMES, SoundService } from './soundService';

const NIGHTS: VolumeSchedule = {
  enabled: true,
  dayVolume: 80,
  nightVolume: 30,
  dayStartHour: 6,
  nightStartHour: 22,
  fadeInDuration: 0,
};

const last = () => speaker.players.at(-1)!;

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 0, 5, 12, 0) }));
afterEach(() => {
  resetAudio();
  jest.useRealTimers();
});

it('has a file and a place in the Android package for every sound but silence', () => {
  const { expo } = jest.requireActual('../../app.json');
  // A plugin is a plain name or a pair of name and options; for a plain name `plugin[0]` is one
  // letter, so only the pair can match.
  const [, { sounds }] = expo.plugins.find((plugin: unknown[]) => plugin[0] === 'expo-notifications');
  const files = Object.values(NOTIFICATION_SOUND_FILE_NAMES);
  expect(files).toHaveLength(25);
  // Sorted, so order doesn't matter, but a file missing on either side or listed twice does.
  expect(sounds.map((path: string) => path.split('/').at(-1)).sort()).toEqual([...files].sort());
  for (const path of sounds) expect(existsSync(join(__dirname, '../..', path))).toBe(true);
  expect(ADHAN_SOUNDS.map(({ id }) => id).filter((id) => !(id in NOTIFICATION_SOUND_FILE_NAMES))).toEqual(['silent']);
  expect(ADHAN_SOUNDS.flatMap(({ id, makam }) => (makam === 'saba' ? [id] : [])).sort()).toEqual([...FAJR_RECOMMENDED_SOUNDS].sort());
});

it('plays one preview at a time and calls back only whose sound has ended', async () => {
  const service = new SoundService();
  const first = jest.fn();
  const second = jest.fn();
  await service.previewSound('makkah', first);
  expect(last()).toMatchObject({ source: 'ezan_makkah', isPlaying: true, volume: 1 });
  await service.previewNotificationSound('dua', second);
  expect(speaker.players.map(({ isReleased }) => isReleased)).toEqual([true, false]);
  expect(last()).toMatchObject({ source: 'notif_dua', volume: 0.8 });
  last().finish();
  // `finish` calls back only after `stopAdhan` has resolved, so pending promises need a turn
  // first.
  await jest.advanceTimersByTimeAsync(0);
  expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
  expect(service.getIsPlaying()).toBe(false);
  expect(last().isReleased).toBe(true);
});

it('stays silent when it was stopped before the sound was there', async () => {
  const service = new SoundService();
  const finished = jest.fn();
  let arrive = () => {};
  speaker.delay = new Promise((resolve) => (arrive = resolve));
  const preview = service.previewSound('adhan', finished);
  // Lets the preview get as far as a player that is still loading; stopped earlier, it would
  // create none to look at.
  await jest.advanceTimersByTimeAsync(0);
  await service.stopAdhan();
  arrive();
  await preview;
  expect(last()).toMatchObject({ isPlaying: false, isReleased: true });
  expect(finished).not.toHaveBeenCalled();
});

it('tells who asked when a sound can not be played', async () => {
  const service = new SoundService();
  const finished = jest.fn();
  speaker.failures = 1;
  await service.previewSound('adhan', finished);
  await jest.advanceTimersByTimeAsync(0);
  expect(finished).toHaveBeenCalledTimes(1);
  await service.previewSound('silent', finished);
  expect(finished).toHaveBeenCalledTimes(2);
  // The one player is from the failed load: silence calls back without creating any.
  expect(speaker.players).toHaveLength(1);
});

// Both edges of the night: 5 is its last hour and 22 its first, while 6 and 21 belong to the day.
it.each([
  [5, 0.3],
  [6, 0.8],
  [21, 0.8],
  [22, 0.3],
])('plays at %i o’clock with a volume of %f', async (hour, volume) => {
  const service = new SoundService();
  await service.setVolumeSchedule(NIGHTS);
  jest.setSystemTime(new Date(2026, 0, 5, hour, 0));
  await service.previewSound('unknown');
  expect(last()).toMatchObject({ source: 'adhan', volume });
});

it('fades in, until it is stopped', async () => {
  const service = new SoundService();
  await service.setVolumeSchedule({ ...NIGHTS, fadeInDuration: 2 });
  await service.previewSound('adhan');
  expect(last().volume).toBe(0.01);
  await jest.advanceTimersByTimeAsync(1000);
  // 2 seconds make 20 steps of 0.04 up to 0.8; after 1000 ms ten are done, hence 0.4.
  expect(last().volume).toBeCloseTo(0.4);
  await service.stopAdhan();
  await jest.advanceTimersByTimeAsync(1000);
  expect(last().volume).toBeCloseTo(0.4);
});

it('remembers the schedule, tells when it can not, and makes sense of a damaged one', async () => {
  await new SoundService().setVolumeSchedule({ ...NIGHTS, nightVolume: 10 });
  // A new service, so that the 10 can't come from the fields of the first one.
  const service = new SoundService();
  await service.loadAllSettings();
  expect(service.getVolumeSchedule().nightVolume).toBe(10);
  jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('full'));
  await expect(service.setVolumeSchedule(NIGHTS)).rejects.toThrow('full');
  await storage.setItem('@kestrun_volume_schedule', '{"enabled":true,"dayVolume":"loud","dayStartHour":5}');
  await service.loadAllSettings();
  // A volume that isn't a number falls back to the default of 80, while the valid fields beside it
  // are kept.
  expect(service.getVolumeSchedule()).toMatchObject({ enabled: true, dayVolume: 80, dayStartHour: 5 });
});
