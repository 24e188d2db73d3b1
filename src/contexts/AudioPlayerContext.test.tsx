import { act, renderHook } from '@testing-library/react-native';
import { AudioPlayerProvider, useAudioPlayer } from './AudioPlayerContext';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const open = () => renderHook(useAudioPlayer, { wrapper: AudioPlayerProvider });

it('has the player of a recitation that outlives the screens, as when the app is swiped away', async () => {
  const first = await open();
  await act(async () => first.result.current.playList([{ sure_id: 2, ayet_no: 255, sure_adi: 'Bakara' }], 0, { entryContext: 'surah', contextId: 2 }));
  await first.unmount();
  const { result } = await open();
  expect(result.current).toMatchObject({ isPlaying: true, currentTrack: { surahNumber: 2, verseNumber: 255 } });
  await act(async () => result.current.togglePlayPause());
  expect(result.current.isPlaying).toBe(false);
});
