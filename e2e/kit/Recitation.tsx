/*
 * Drives the shared recitation service from a list of rows and writes its state out as text. The
 * component subscribes when it mounts, copies each reported state into its own, and ends the
 * playback when it unmounts. The rows call the service directly, so what they do comes back to the
 * page through the subscription.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { useThemeMode } from '@/contexts/ThemeContext';
import { quranAudioService as service, RECITERS } from '@/services/quranAudioService';
import { labels, resolve } from '@/theme/tokens';

const SURAH = 2;
const VERSE_COUNT = 286;

/** Surah 2 as the reader will play it. */
export function Recitation() {
  const { colorScheme } = useThemeMode();
  const [state, setState] = useState(() => service.getState());
  const [heard, setHeard] = useState('');
  useEffect(() => {
    // Keeps the previous isLoading between reports without causing a render. A verse is noted only
    // when loading has just ended in playback, so further reports during the same verse add
    // nothing; verses 1, 2 and 3 give "1 2 3 ".
    let wasLoading = false;
    const unsubscribe = service.subscribe((next) => {
      if (wasLoading && !next.isLoading && next.isPlaying) setHeard((verses) => `${verses}${next.currentAyetNo} `);
      wasLoading = next.isLoading;
      setState(next);
    });
    // Unsubscribes first, so that the stop no longer reports to a component that is going away.
    return () => {
      unsubscribe();
      void service.stop();
    };
  }, []);

  const changeReciter = () => {
    // The remainder leads from the last reciter back to the first; an id that is not in the list
    // gives -1 and so also index 0.
    const next = (RECITERS.findIndex(({ id }) => id === state.reciter) + 1) % RECITERS.length;
    service.setReciter(RECITERS[next]!.id);
    // Starts the current verse again with the new reciter; without a current verse only the choice
    // changes.
    if (state.currentAyetNo) void service.playSurahByNumber(SURAH, VERSE_COUNT, state.currentAyetNo);
  };
  const row = (title: string, onPress: () => unknown, value?: string) => <SettingRow title={title} drillDown={{ onPress, value }} />;
  const text = [styles.text, { color: resolve(labels.label, colorScheme) }];
  return (
    <>
      <InsetGroupedSection>
        {row('start', () => service.playSurahByNumber(SURAH, VERSE_COUNT))}
        {row('play or pause', () => service.togglePlayPause())}
        {row('previous', () => service.previousVerse())}
        {row('next', () => service.nextVerse())}
        {row('repeat the verse', () => service.setRepeatMode('verse'))}
        {row('repeat nothing', () => service.setRepeatMode('off'))}
        {row('four times as fast', () => service.setPlaybackSpeed(4))}
        {row('sleep in a second', () => service.setSleepTimer(1 / 60))}
        {row('reciter', changeReciter, service.getReciterInfo(state.reciter).nameShort)}
        {row('stop', () => service.stop())}
      </InsetGroupedSection>
      <Text testID="state" style={text}>
        {state.isLoading ? 'loading' : state.isPlaying ? 'playing' : 'silent'} {state.currentAyetNo} {state.error}
      </Text>
      <Text testID="heard" style={text}>
        {heard}
      </Text>
      <Text testID="position" style={text}>
        {state.positionMs}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  text: { marginHorizontal: 16 },
});
