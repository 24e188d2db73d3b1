import type { SoundSource } from './audio';

/**
 * The sound that plays with a notification, by the name of its file.
 * The Android package holds it as a resource already, so the bundle doesn't bring it again.
 */
export const notificationSound = (fileName: string): SoundSource | undefined => fileName.replace(/\.\w+$/, '');
