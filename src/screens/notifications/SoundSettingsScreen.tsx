import { plainScreen } from '@/screens/PlainScreen';

export const SoundSettingsScreen = plainScreen('notifSettings.soundSettingsTitle');
