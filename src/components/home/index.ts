export { AppleHeader } from './AppleHeader';
export { CountdownCard } from './CountdownCard';
export { DynamicProgressBar } from './DynamicProgressBar';
export { IslamicPatternBackground } from './IslamicPatternBackground';
export { PrayerTimesStrip } from './PrayerTimesStrip';
export { CountdownPager } from '@/components/countdown/CountdownPager';
