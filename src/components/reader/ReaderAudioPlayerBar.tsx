import { Pressable, StyleSheet } from 'react-native';
import { PauseIcon, PlayIcon } from '@/components/icons/media';
import { useTranslation } from '@/i18n';
import { resolve, tint } from '@/theme/tokens';
import type { Scheme } from './types';
import type { useReaderAudio } from './useReaderAudio';

interface ReaderAudioPlayerBarProps {
  audio: ReturnType<typeof useReaderAudio>;
  title: string;
  scheme: Scheme;
}

/** Floats above the end of the page; the reader shows and hides it. */
export function ReaderAudioPlayerBar({ audio, scheme }: ReaderAudioPlayerBarProps) {
  const { t } = useTranslation();
  const Icon = audio.isPlaying ? PauseIcon : PlayIcon;
  return (
    <Pressable
      role="button"
      aria-label={t(audio.isPlaying ? 'reader.pause' : 'reader.play')}
      onPress={audio.handleTogglePlay}
      style={[styles.button, { backgroundColor: resolve(tint.tintPrimary, scheme) }]}
    >
      <Icon size={20} color={resolve(tint.tintPrimaryForeground, scheme)} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'center', width: 48, height: 48, borderRadius: 24, marginBottom: 8, alignItems: 'center', justifyContent: 'center' },
});
