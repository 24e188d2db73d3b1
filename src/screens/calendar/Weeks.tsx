import type { ComponentRef, Ref } from 'react';
import { View } from 'react-native';
import { type ImsakiyeWeek, WeekSection } from '@/components/calendar/imsakiye';

interface WeeksProps {
  weeks: ImsakiyeWeek[];
  expandedDay: number | null;
  onDayPress: (day: number) => void;
  /** Tells how far down the running week begins. */
  onWeekLayout: (offset: number) => void;
  weekRef: Ref<ComponentRef<typeof View>>;
  todayRef: Ref<ComponentRef<typeof View>>;
}

/** On its own, so that opening a row draws two weeks at most. */
export const Weeks = ({ weeks, expandedDay, onDayPress, onWeekLayout, weekRef, todayRef }: WeeksProps) =>
  weeks.map(({ label, days }) => {
    const isThisWeek = days.some(({ isToday }) => isToday);
    return (
      <View
        // A view tells its place only when it gets another one: the running week keeps one view, which moves from week to week.
        key={isThisWeek ? 'now' : label}
        ref={isThisWeek ? weekRef : undefined}
        onLayout={isThisWeek ? ({ nativeEvent }) => onWeekLayout(nativeEvent.layout.y) : undefined}
      >
        <WeekSection
          weekLabel={label}
          days={days}
          expandedDay={days.some(({ date }) => date === expandedDay) ? expandedDay : null}
          onDayPress={onDayPress}
          todayRef={todayRef}
        />
      </View>
    );
  });
