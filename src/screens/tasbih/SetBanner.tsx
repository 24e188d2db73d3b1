import { useEffect, useState } from 'react';
import { Animated, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { announce } from '@/platform/announce';
import { nativeDriver } from '@/platform/nativeDriver';

/** Praises a completed set and goes away again; `set` tells one from the next. */
export function SetBanner({ set, color, textColor }: { set: number; color: string; textColor: string }) {
  const { t } = useTranslation();
  const [way] = useState(() => new Animated.Value(0));
  const text = t('tasbih.setCompleted');
  useEffect(() => {
    if (set === 0) return;
    announce(text);
    const fade = (toValue: number) => Animated.timing(way, { toValue, duration: 300, useNativeDriver: nativeDriver });
    const run = Animated.sequence([fade(1), Animated.delay(2500), fade(0)]);
    run.start();
    return () => run.stop();
    // A change of language praises nothing.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [set, way]);
  if (set === 0) return null;
  const translateY = way.interpolate({ inputRange: [0, 1], outputRange: [-10, 0] });
  return (
    <Animated.View aria-hidden style={[styles.banner, { backgroundColor: color, opacity: way, transform: [{ translateY }] }]}>
      <Text style={[styles.text, { color: textColor }]}>{text}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: { position: 'absolute', top: 8, alignSelf: 'center', zIndex: 1, paddingHorizontal: 18, paddingVertical: 10, borderRadius: 20, pointerEvents: 'none' },
  text: { fontSize: 15, fontWeight: '600', textAlign: 'center' },
});
