/** The cards and sheets below the countdown. */
export { BayramPrayerWidget } from '@/components/calendar/BayramPrayerWidget';
export { MiniOrucumWidget } from '@/components/calendar/ramadan/MiniOrucumWidget';
export { DiniGunlerWidget } from '@/components/calendar/DiniGunlerWidget';
export { VisualSlider } from '@/components/calendar/VisualSlider';
export { LocationMismatchSheet } from '@/components/locationMismatch/LocationMismatchSheet';
export { WidgetDuoSection } from '@/components/worshipTracking/WidgetDuoSection';
export { useLocationMismatch } from '@/hooks/useLocationMismatch';
export { DailyContentCard } from '../DailyContentCard';
