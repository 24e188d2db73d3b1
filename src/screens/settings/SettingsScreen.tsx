import { plainScreen } from '@/screens/PlainScreen';

export const SettingsScreen = plainScreen('settings.title');
