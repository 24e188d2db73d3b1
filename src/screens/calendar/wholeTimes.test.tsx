import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { DayRow } from '@/components/calendar/imsakiye/DayRow';
import { PrayerTimeComparison } from '@/components/locationMismatch/PrayerTimeComparison';
import { ThemeProvider } from '@/contexts/ThemeContext';
import { ToastProvider } from '@/contexts/ToastContext';
import { generateCalendarDays } from './calendarRules';
import { SelectedDay } from './SelectedDay';

const times = { imsak: '05:42', gunes: '07:08', ogle: '12:30', ikindi: '15:20', aksam: '17:44', yatsi: '19:05' };
const date = '2026-12-29';
const nothing = () => undefined;
const rows = Object.entries(times).map(([name, time]) => ({ name, time }));

const Providers = ({ children }: { children: ReactNode }) => (
  <ThemeProvider>
    <ToastProvider>{children}</ToastProvider>
  </ThemeProvider>
);

const timetable = () => (
  <DayRow dayNumber={29} dayName="Salı" dayShortName="Sal" imsakTime={times.imsak} aksamTime={times.aksam} allTimes={times} isExpanded />
);
const hijriCalendar = () => (
  <SelectedDay
    cell={generateCalendarDays({ year: 2026, month: 12 }, [], date).find(({ isToday }) => isToday)!}
    day={{ date, hijriDate: '', times }}
    isLoading={false}
    hasFailed={false}
    onRetry={nothing}
    areTimesOpen
    onToggleTimes={nothing}
    onAddToCalendar={nothing}
  />
);
const otherPlace = () => (
  <PrayerTimeComparison gpsPrayerTimes={rows} manualPrayerTimes={rows} gpsCity="İzmir" manualCity="Ankara" isLoadingGpsTimes={false} scheme="light" />
);

it.each([
  ['the timetable', 8, timetable],
  ['the Hijri calendar', 6, hijriCalendar],
  ['"You are in a different place"', 12, otherPlace],
])('with the largest letters a phone would break a time into "05:4" and "2": in %s it shrinks', async (_, count, draw) => {
  await render(draw(), { wrapper: Providers });
  const shown = screen.getAllByText(/^\d\d:\d\d$/);
  expect(shown).toHaveLength(count);
  for (const time of shown) expect(time.props).toMatchObject({ numberOfLines: 1, adjustsFontSizeToFit: true });
});
