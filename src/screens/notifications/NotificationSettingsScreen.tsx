import { plainScreen } from '@/screens/PlainScreen';

export const NotificationSettingsScreen = plainScreen('notifSettings.largeTitle');
