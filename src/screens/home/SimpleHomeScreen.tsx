import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppleHeader } from '@/components/home/AppleHeader';
import { IslamicPatternBackground } from '@/components/home/IslamicPatternBackground';
import { PrayerTimesStrip } from '@/components/home/PrayerTimesStrip';
import { useLocation } from '@/contexts/LocationContext';
import { useUserState } from '@/contexts/UserContext';
import { useEverySecond } from '@/hooks/useEverySecond';
import { usePrayerTimes } from '@/hooks/usePrayerTimes';
import { nativeDriver } from '@/platform/nativeDriver';
import { cityTitle } from './headerTexts';
import { LiveCountdown } from './LiveCountdown';

export function SimpleHomeScreen() {
  const navigation = useNavigation();
  const insets = useSafeAreaInsets();
  const { isGuest } = useUserState();
  const { location, source } = useLocation();
  const { prayerList, currentPrayer, nextPrayer, hijriDate, effectiveTimezone } = usePrayerTimes();
  const [scrollY] = useState(() => new Animated.Value(0));
  // Prayers and dates move on with a minute. A second late, so that the countdown is seen to reach zero.
  useEverySecond(() => Math.floor((Date.now() - 1000) / 60_000));

  const current = prayerList.findIndex(({ key }) => key === currentPrayer?.key);
  return (
    <IslamicPatternBackground prayerKey={currentPrayer?.key ?? null} scrollY={scrollY}>
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver: nativeDriver })}
        contentContainerStyle={[styles.content, { paddingTop: insets.top + 12, paddingBottom: insets.bottom + 76 }]}
      >
        <AppleHeader
          cityName={cityTitle(location, source)}
          subtitle={`${hijriDate} · ${nextPrayer?.name} ${nextPrayer?.time}`}
          onLocationPress={() => undefined}
          onMosquePress={() => navigation.navigate('MosqueFinder' as never)}
          onProfilePress={() => navigation.navigate('Profile' as never)}
          scrollY={scrollY}
          isGuest={isGuest}
        />
        {currentPrayer && nextPrayer && (
          <LiveCountdown current={currentPrayer} next={nextPrayer} timezone={effectiveTimezone} />
        )}
        <PrayerTimesStrip
          prayers={prayerList.map(({ key, name, time }, index) => ({
            name,
            time,
            isPassed: index < current,
            isActive: index === current,
            isNext: key === nextPrayer?.key,
          }))}
        />
      </Animated.ScrollView>
    </IslamicPatternBackground>
  );
}

export default SimpleHomeScreen;

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
});
