import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { quranAudioService as service, RECITERS } from '@/services/quranAudioService';

const SURAH = 2;
const VERSE_COUNT = 286;
const SHORTLY_MS = 300;

/** Surah 2 as the reader will play it. */
export function Recitation() {
  const [state, setState] = useState(() => service.getState());
  const [heard, setHeard] = useState('');
  useEffect(() => {
    let wasLoading = false;
    const unsubscribe = service.subscribe((next) => {
      if (wasLoading && !next.isLoading && next.isPlaying) setHeard((before) => `${before}${next.currentAyetNo} `);
      wasLoading = next.isLoading;
      setState(next);
    });
    return () => {
      unsubscribe();
      void service.stop();
    };
  }, []);

  const row = (title: string, onPress: () => unknown, value?: string) => <SettingRow title={title} drillDown={{ onPress, value }} />;
  const changeReciter = () => {
    const next = (RECITERS.findIndex(({ id }) => id === state.reciter) + 1) % RECITERS.length;
    service.setReciter(RECITERS[next]!.id);
    if (state.currentAyetNo) void service.playSurahByNumber(SURAH, VERSE_COUNT, state.currentAyetNo);
  };
  return (
    <>
      <InsetGroupedSection>
        {row('start', () => service.playSurahByNumber(SURAH, VERSE_COUNT))}
        {row('play or pause', () => service.togglePlayPause())}
        {row('previous', () => service.previousVerse())}
        {row('next', () => service.nextVerse())}
        {row('to the end', () => service.seekTo(state.durationMs - SHORTLY_MS))}
        {row('repeat the verse', () => service.setRepeatMode('verse'))}
        {row('repeat nothing', () => service.setRepeatMode('off'))}
        {row('sleep in a second', () => service.setSleepTimer(1 / 60))}
        {row('reciter', changeReciter, service.getReciterInfo(state.reciter).nameShort)}
        {row('stop', () => service.stop())}
      </InsetGroupedSection>
      <Text testID="state">
        {state.isLoading ? 'loading' : state.isPlaying ? 'playing' : 'silent'} {state.currentAyetNo} {state.error}
      </Text>
      <Text testID="heard">{heard}</Text>
      <Text>
        {(state.positionMs / 1000).toFixed(1)} / {(state.durationMs / 1000).toFixed(1)}
      </Text>
    </>
  );
}
