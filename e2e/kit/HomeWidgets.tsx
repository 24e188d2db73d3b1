/*
 * Renders the home widgets with fixed prayer names, times and texts, grouped on a dark and a light
 * backdrop where they need one. The arcs share one set of values and differ in time of day and
 * urgency. Only CountdownDisplay gets a real moment in time; the other countdown values are
 * constants and stand still.
 */
import { StyleSheet, Text, View } from 'react-native';
import {
  CountdownDisplay, DraggableWidgetList, DuaWidget, EsmaWidget, HadithWidget, HijriDateCard, LocationBadge, NextPrayersCard, PrayerTimesCard,
  ScrollProgressBar, SuggestionCard, SunMoonArc, TimeSliderProgressBar, VerseWidget,
} from '@/components/home/widgets';

const ARABIC = 'فَاذْكُرُونِي أَذْكُرْكُمْ وَاشْكُرُوا لِي وَلَا تَكْفُرُونِ';
/**
 * 3,723,900 ms are 1 h, 2 min and 3.9 s. The moment is fixed when the module loads, so a countdown
 * first drawn within the next 0.9 s still has 01:02:03 in whole seconds, as in the arcs.
 */
const LATER = new Date(Date.now() + 3_723_900);
/** The cards of earlier home screens. */
export function HomeWidgets() {
  const arc = { currentPrayer: 'Akşam', nextPrayer: 'Yatsı', nextPrayerTime: '20:31', countdown: '01:02:03' };
  // The same countdown as in arc, split into parts. The evening arc leaves the parts out and
  // passes 10 remaining minutes instead, which covers the other form.
  const countdownParts = { hours: '01', minutes: '02', seconds: '03' };
  // Progress has two scales here: the arcs and ScrollProgressBar take fractions such as 0.3 and
  // 0.5, but TimeSliderProgressBar takes 55.
  return (
    <>
      <View style={styles.night}>
        <SunMoonArc {...arc} timeOfDay="night" countdownParts={countdownParts} progress={0.3} />
        <SunMoonArc {...arc} timeOfDay="evening" remainingMinutes={10} isUrgent progress={0.5} />
        <CountdownDisplay targetTime={LATER} nextPrayerName="Isha" nextPrayerNameTr="Yatsı" />
        <PrayerTimesCard activePrayerIndex={2} />
        <NextPrayersCard prayers={[{ name: 'Akşam', time: '18:08', color: '#FDBA74' }, { name: 'Yatsı', time: '19:37', color: '#DDD6FE' }]} />
        <SuggestionCard title="Yatsı" text="Bugün yatsı namazını cemaatle kılmaya ne dersin?" onNotificationPress={() => undefined} />
        <TimeSliderProgressBar progress={55} remainingMinutes={20} />
        <View style={styles.bar}>
          <ScrollProgressBar progress={0.5} />
        </View>
      </View>
      <View style={styles.day}>
        <SunMoonArc {...arc} timeOfDay="day" countdownParts={countdownParts} isCritical />
      </View>
      <HijriDateCard hijriDay={14} hijriMonth="Ramazan" hijriYear={1447} gregorianDate="3 Mart 2026 Salı" timeOfDay="evening" />
      <LocationBadge city="Fatih" />
      <LocationBadge city="Fatih" isLoading />
      <VerseWidget arabic={ARABIC} translation="Öyleyse beni anın ki ben de sizi anayım." reference="Bakara, 152" />
      <HadithWidget text="Kolaylaştırın, zorlaştırmayın; müjdeleyin, nefret ettirmeyin." narrator="Enes b. Mâlik" source="Buhârî" />
      <EsmaWidget arabic="الرَّحْمَٰنُ" latin="er-Rahmân" meaning="Esirgeyen" current={12} total={99} />
      <DuaWidget category="Sabah" arabic="رَبِّ زِدْنِي عِلْمًا" translation="Rabbim, ilmimi artır." />
      <DraggableWidgetList widgets={widgets} itemHeight={100} />
    </>
  );
}

/**
 * The height of 92 and the margin of 8 add up to the itemHeight of 100 given to
 * DraggableWidgetList. Change them together, or the rows no longer match the height the list is
 * told.
 */
const styles = StyleSheet.create({
  night: { backgroundColor: '#16213E' },
  day: { backgroundColor: '#87CEEB' },
  bar: { height: 70 },
  place: { height: 92, marginBottom: 8, padding: 16, backgroundColor: '#9FC5B8' },
});

/**
 * This must stay below styles, since it reads styles.place while the module loads. HomeWidgets may
 * stand above it because it reads widgets only when it renders.
 */
const widgets = ['one', 'two', 'three'].map((id) => ({
  id,
  component: (
    <View style={styles.place}>
      <Text>{`widget ${id}`}</Text>
    </View>
  ),
}));
