export type NotificationPermission = 'granted' | 'denied' | 'undetermined';

/** What decides on Android how the notifications posted to it alert. Only the name can change once it exists. */
export interface NotificationChannel {
  id: string;
  /** Shown in the system's settings. */
  name: string;
  importance: 'default' | 'high' | 'max';
  /** A sound resource without its extension; without one the system's own sound plays. */
  sound?: string;
  /** Milliseconds: pause, vibrate, pause, vibrate… */
  vibrationPattern?: number[];
  /** Heard at the volume of alarms. */
  alarm?: boolean;
  lightColor?: string;
}

/** A button below a notification. It answers without opening the app. */
export interface NotificationAction {
  id: string;
  title: string;
}
