export { useNotificationSettings } from '@/contexts/NotificationSettingsContext';
