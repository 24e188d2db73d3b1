import { useEffect } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import appIcon from '@/../assets/icon.png';
import { useTranslation } from '@/i18n';
import { spacing } from '@/theme/spacing';

const SAMPLES = {
  prayer_tracking: {
    title: 'onboarding.notifBannerPrayerTitle',
    body: 'onboarding.notifBannerPrayerBody',
    time: '12:38',
  },
  notifications: { title: 'onboarding.notifBannerAzanTitle', body: 'onboarding.notifBannerAzanBody', time: '15:08' },
  quran_reading: {
    title: 'onboarding.notifBannerEveningTitle',
    body: 'onboarding.notifBannerEveningBody',
    time: '19:12',
  },
} as const;

interface DynamicNotifBannerProps {
  goalId: keyof typeof SAMPLES;
  /** Its place in the stack. */
  index: number;
}

/** Looks like a notification of the app and drops into place, as a sample of what will come. */
export function DynamicNotifBanner({ goalId, index }: DynamicNotifBannerProps) {
  const { t } = useTranslation();
  const { title, body, time } = SAMPLES[goalId];
  const isStill = useReducedMotion();
  const offset = useSharedValue(-80);
  const opacity = useSharedValue(0);
  const scale = useSharedValue(0.95);
  const dropping = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }, { scale: scale.get() }],
  }));

  useEffect(() => {
    const delay = index * 300;
    // The lower banners are fainter, as if further away.
    const distance = isStill ? 0 : index;
    opacity.set(withDelay(delay, withTiming([1, 0.92][distance] ?? 0.85, { duration: 250 })));
    offset.set(withDelay(delay, withSpring(0, { duration: 600, dampingRatio: 0.75 })));
    scale.set(withDelay(delay, withSpring(1, { duration: 400, dampingRatio: 0.8 })));
  }, [index, isStill, opacity, offset, scale]);

  return (
    <Animated.View accessible accessibilityRole="text" aria-label={t(title)} style={[styles.banner, dropping]}>
      <View style={styles.header}>
        <Image source={appIcon} style={styles.icon} />
        <Text numberOfLines={1} style={styles.app}>
          {t('about.appName')}
        </Text>
        <Text style={styles.time}>{t.digits(time)}</Text>
      </View>
      <Text numberOfLines={1} style={styles.title}>
        {t(title)}
      </Text>
      <Text numberOfLines={1} style={styles.body}>
        {t(body)}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: {
    padding: spacing.md,
    borderRadius: spacing.radius.base,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(20, 20, 30, 0.45)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginBottom: spacing.sm },
  icon: { width: 20, height: 20, borderRadius: spacing.radius.xs },
  app: { flexShrink: 1, fontSize: 13, color: 'rgba(255, 255, 255, 0.55)' },
  time: { marginStart: 'auto', fontSize: 12, color: 'rgba(255, 255, 255, 0.4)' },
  title: { fontSize: 15, fontWeight: '600', color: 'rgba(255, 255, 255, 0.9)' },
  body: { fontSize: 13, color: 'rgba(255, 255, 255, 0.55)' },
});
