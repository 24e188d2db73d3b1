/**
 * The hooks that any screen may want. To load one from here loads them all, so what the app needs
 * at its start, and every other hook, takes them from their own modules.
 */
export * from '@/services/contentApi';
export * from '@/services/hijriClient';
export { useUrgencyState } from '@/components/countdown/useUrgencyState';
export { useNotificationHistory } from './useNotificationHistory';
export { useNotifications } from './useNotifications';
export { useCardEntrance } from './useCardEntrance';
export { useCompassHeading } from './useCompassHeading';
export { useMosques } from './useMosques';
export { usePrayerTimes } from './usePrayerTimes';
export { useQibla } from './useQibla';
export { useRamazanWidget } from './useRamazanWidget';
export { useReducedMotion } from './useReducedMotion';
export { useSkyGradient } from './useSkyGradient';
export { useTimesHere } from './useTimesHere';
export {
  fetchHolyDayByDate,
  fetchHolyDays,
  fetchHolyDaysByMonth,
  fetchHolyDaysInRange,
  fetchHolyDayTypes,
  fetchNextHolyDay,
  fetchRamadanInfo,
  fetchTodayHolyDay,
  fetchUpcomingHolyDays,
  formatHolyDayDate,
  getDaysUntil,
  getHolyDayColor,
  getHolyDayIcon,
} from '@/services/holyDays';
export * from './useHijri';
export * from './useHolyDays';
export { useSystemDND } from './useSystemDND';
export { useVolumeScheduler } from './useVolumeScheduler';
export { useWidgetSync } from './useWidgetSync';
