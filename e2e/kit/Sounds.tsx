/*
 * Plays sounds through one player of its own and through the shared sound service, and writes down
 * what happens: words in news, and in reports the number of status reports that came while
 * playing.
 */
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { SoundPreviewPlayer } from '@/components/notifications/SoundPreviewPlayer';
import { InsetGroupedSection, SettingRow } from '@/components/settings';
import { createSoundPlayer } from '@/platform/audio';
import { SoundService, soundService } from '@/services/soundService';

/** The sound player as recitation and tasbih use it: one player that is given one sound after another. */
export function Sounds() {
  const [news, setNews] = useState('');
  const [reports, setReports] = useState(0);
  // Builds on the previous text, since the player keeps the callback of the first render, where
  // news is still the initial value.
  const tell = (text: string) => setNews((before) => `${before}${text} `);
  // The initializer runs once per mount, so all rows share one player; it is released on unmount.
  const [player] = useState(() =>
    createSoundPlayer({
      intervalMs: 50,
      onStatus: ({ didFinish, isPlaying }) => {
        if (isPlaying) setReports((count) => count + 1);
        if (didFinish) tell('finished');
      },
    }),
  );
  useEffect(() => () => player.release(), [player]);

  // Returns a handler. Both outcomes are handled, so a sound that cannot be loaded adds "failed"
  // instead of leaving a rejected promise.
  const load = (source: string | number) => () =>
    void player.load(source, { play: true }).then(
      () => tell('loaded'),
      () => tell('failed'),
    );
  const preview = () => void soundService.previewSound('adhan', () => tell('previewed'));
  const row = (title: string, onPress: () => void) => <SettingRow title={title} drillDown={{ onPress }} />;
  return (
    <>
      <InsetGroupedSection>
        {row('bell', load(SoundService.getRoundSoundFile('bell')))}
        {row('celebration', load(SoundService.getSetSoundFile('complete')))}
        {row('missing', load('http://kit.test/missing.mp3'))}
        {row('again', () => player.restart())}
        {row('adhan', preview)}
        {row('stop', () => void soundService.stopAdhan())}
      </InsetGroupedSection>
      <SoundPreviewPlayer soundId="medine" compact isSelected />
      <SoundPreviewPlayer soundId="makkah" onSelect={() => tell('selected')} />
      <Text testID="news">{news}</Text>
      <Text testID="reports">{reports}</Text>
    </>
  );
}
