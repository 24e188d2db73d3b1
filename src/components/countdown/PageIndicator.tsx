import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';

interface DotColors {
  activeColor: string;
  inactiveColor: string;
}

/** The dots under pages that lie side by side. */
export function PageIndicator({ count, activeIndex, ...colors }: { count: number; activeIndex: number } & DotColors) {
  const { t } = useTranslation();
  return (
    <View
      accessible
      accessibilityRole="tablist"
      accessibilityLabel={t('countdownAccessibility.page', { page: activeIndex + 1, count })}
      style={styles.row}
    >
      {Array.from({ length: count }, (_, index) => (
        <PageDot key={index} isActive={index === activeIndex} {...colors} />
      ))}
    </View>
  );
}

export function PageDot({ isActive, activeColor, inactiveColor }: { isActive: boolean } & DotColors) {
  const look = isActive ? { width: 20, opacity: 1 } : { width: 7, opacity: 0.5 };
  const [width] = useState(() => new Animated.Value(look.width));
  const [opacity] = useState(() => new Animated.Value(look.opacity));

  useEffect(() => {
    // The native driver moves no widths.
    const change = Animated.parallel([
      Animated.spring(width, { toValue: look.width, damping: 15, stiffness: 150, useNativeDriver: false }),
      Animated.timing(opacity, { toValue: look.opacity, duration: 200, useNativeDriver: false }),
    ]);
    change.start();
    return () => change.stop();
  }, [look.width, look.opacity, width, opacity]);

  return <Animated.View style={[styles.dot, { width, opacity, backgroundColor: isActive ? activeColor : inactiveColor }]} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: 8, marginTop: 12 },
  dot: { height: 7, borderRadius: 3.5 },
});
