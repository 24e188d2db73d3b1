export { useLocationMismatch } from '@/hooks/useLocationMismatch';
export { LocationComparisonCards } from './LocationComparisonCards';
export { LocationMismatchSheet } from './LocationMismatchSheet';
export { PrayerTimeComparison } from './PrayerTimeComparison';
