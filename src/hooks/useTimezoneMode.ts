export { type TimezoneMode, TimezoneProvider, useTimezoneMode } from '@/contexts/TimezoneContext';
