/** The cards and sheets below the countdown. */
export { BayramPrayerWidget } from '@/components/calendar/BayramPrayerWidget';
export { MiniOrucumWidget } from '@/components/calendar/ramadan/MiniOrucumWidget';
export { DiniGunlerWidget } from '@/components/calendar/DiniGunlerWidget';
export { VisualSlider } from '@/components/calendar/VisualSlider';
export { LocationMismatchSheet } from '@/components/locationMismatch/LocationMismatchSheet';
export { ShareImageSheet } from '@/components/share';
export { PrayerTrackingMiniDuo } from '@/components/worshipTracking/PrayerTrackingMiniDuo';
export { PrayerTrackingWidget } from '@/components/worshipTracking/PrayerTrackingWidget';
export { TasbihMiniDuo } from '@/components/worshipTracking/TasbihMiniDuo';
export { TasbihWidget } from '@/components/worshipTracking/TasbihWidget';
export { WidgetDuoSection } from '@/components/worshipTracking/WidgetDuoSection';
export { useLocationMismatch } from '@/hooks/useLocationMismatch';
export { DailyContentCard } from '../DailyContentCard';
/** Widgets of earlier home screens; no screen shows them now. */
export { CountdownDisplay } from './CountdownDisplay';
export { DraggableWidgetList, loadWidgetOrder, sortWidgetsByOrder } from './DraggableWidgetList';
export { DuaWidget } from './DuaWidget';
export { EsmaWidget } from './EsmaWidget';
export { HadithWidget } from './HadithWidget';
export { HijriDateCard } from './HijriDateCard';
export { LocationBadge } from './LocationBadge';
export { NextPrayersCard } from './NextPrayersCard';
export { PrayerTimesCard } from './PrayerTimesCard';
export { ScrollProgressBar } from './ScrollProgressBar';
export { SuggestionCard } from './SuggestionCard';
export { SunMoonArc } from './SunMoonArc';
export { TimeSliderProgressBar } from './TimeSliderProgressBar';
export { VerseWidget } from './VerseWidget';
