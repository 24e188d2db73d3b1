import { useAudioPlayer } from '@/contexts/AudioPlayerContext';
import { useNetwork } from '@/contexts/NetworkContext';
import { useTranslation } from '@/i18n';

/** What both players say in place of the verse while the recitation can't be had. */
export function useRecitationProblem(): string | undefined {
  const { t } = useTranslation();
  const { error } = useAudioPlayer();
  const { isOffline } = useNetwork();
  return error ? t(isOffline ? 'quran.errorDesc' : 'toasts.error') : undefined;
}
