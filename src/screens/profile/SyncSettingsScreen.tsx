import { plainScreen } from '@/screens/PlainScreen';

export const SyncSettingsScreen = plainScreen('syncScreen.title');
