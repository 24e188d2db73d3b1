export { clearAllPreloadedSources, createAudioPlayer, preload, setAudioModeAsync } from 'expo-audio';

/** Whether the player tells its position less often than it was asked to. */
export const REPORTS_TOO_RARELY = false;
