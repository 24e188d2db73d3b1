import { plainScreen } from '@/screens/PlainScreen';

export const NotificationHistoryScreen = plainScreen('notificationHistory.title');
