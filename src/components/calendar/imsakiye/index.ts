export { DayRow } from './DayRow';
export { LocationBadge } from './LocationBadge';
export { MonthNavigation } from './MonthNavigation';
export { OrucumButton } from './OrucumButton';
export { TodayCard } from './TodayCard';
export type { ImsakiyeDay, ImsakiyeWeek } from './types';
export { WeekSection } from './WeekSection';
