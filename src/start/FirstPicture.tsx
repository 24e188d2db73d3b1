import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { useLayoutEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import dome from '@/../assets/images/kubbe_cutout.png';
import { headerShadows, headerStyles, SKY_SHADES, SKY_VEIL, skyStyles } from '@/components/home/look';
import { useTranslation } from '@/i18n';
import { FitText } from '@/platform/FitText';
import { hideSplash } from '@/platform/splash';
import { useSurroundings } from '@/platform/surroundings';
import { dayLine } from '@/screens/home/headerTexts';
import { guessPrayer, isBeforeDawn, timeOfNext } from '@/services/nextPrayer';
import { daysFrom } from '@/services/prayerDays';
import { getCurrentAndNextPrayer, type PrayerTimesResponse } from '@/services/prayerTimes';
import { colors } from '@/theme/colors';
import { backgrounds, resolve } from '@/theme/tokens';
import { getTodayInTimezone } from '@/utils/timezone';
import type { FirstLook } from './start';

/** The sky, the place and the next prayer, as the home screen has them: it takes over while nobody notices. */
export function FirstPicture({ look }: { look: FirstLook }) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const times = useTimes(look);
  const { colorScheme, city } = look;
  useSurroundings(colorScheme);

  const timezone = (!look.byDeviceClock && times?.location.timezone) || undefined;
  const [today, tomorrow] = times ? daysFrom(getTodayInTimezone(timezone), times) : [];
  const prayers = today && getCurrentAndNextPrayer(today.times, timezone);
  const next = prayers && { ...prayers.next, time: timeOfNext(prayers.next.key, today, tomorrow, isBeforeDawn(today, timezone)) };
  const sky = colors.skyGradients[prayers?.current.key ?? guessPrayer()];

  return (
    <View style={[StyleSheet.absoluteFill, skyStyles.container]} onLayout={hideSplash}>
      <StatusBar style="light" />
      <View style={skyStyles.sky}>
        <LinearGradient colors={sky.colors} locations={sky.stops} style={StyleSheet.absoluteFill} />
        <Image source={dome} resizeMode="cover" fadeDuration={0} style={skyStyles.dome} />
        <View
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor: resolve(backgrounds.backgroundGrouped, colorScheme), opacity: SKY_VEIL[colorScheme] },
          ]}
        />
      </View>
      <LinearGradient colors={SKY_SHADES[sky.isDarkSky ? 'dark' : 'light']} locations={[0, 0.4, 1]} style={skyStyles.shade} />
      <View style={{ paddingTop: top + 12 }}>
        <View style={headerStyles.header}>
          <View style={headerStyles.row}>
            <View style={headerStyles.place}>
              <View style={headerStyles.fitting}>
                <View style={headerStyles.pill}>
                  <FitText maxFontSizeMultiplier={1} style={[headerStyles.city, headerShadows[colorScheme].city]}>
                    {city}
                  </FitText>
                  <View style={headerStyles.chevron} />
                </View>
              </View>
            </View>
            <View style={styles.actions} />
          </View>
          <FitText maxFontSizeMultiplier={1.3} style={[headerStyles.subtitle, headerShadows[colorScheme].subtitle]}>
            {today && next ? dayLine(today, next, t) : ''}
          </FitText>
        </View>
      </View>
    </View>
  );
}

function useTimes({ times }: FirstLook): PrayerTimesResponse | undefined {
  const [later, setLater] = useState<PrayerTimesResponse>();
  // Other effects wait until the picture has been painted.
  useLayoutEffect(() => {
    if (times instanceof Promise) void times.then(setLater);
  }, [times]);
  return times instanceof Promise ? later : times;
}

const styles = StyleSheet.create({
  // The room of the two buttons: a long city must not shrink when they come.
  actions: { width: 90 },
});
