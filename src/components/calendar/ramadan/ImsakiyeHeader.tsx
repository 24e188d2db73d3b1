// No screen leads here: see "On no screen" in docs/lookup.md.
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { CrescentIcon, LocationIcon } from '@/components/icons/Icons';
import { useOrucum } from '@/contexts/OrucumContext';
import { useBreath } from '@/hooks/useBreath';
import { hapticMedium } from '@/utils/haptics';
import { palette } from './darkCard';

interface ImsakiyeHeaderProps {
  city?: string;
  country?: string;
  /** Who has worked out the times. */
  source?: string;
}

const TEAL = '#009688';

/** Where the times hold, and the fasting switch. */
export function ImsakiyeHeader({ city = 'İstanbul', country = 'Türkiye', source = 'Diyanet İşleri Başkanlığı' }: ImsakiyeHeaderProps) {
  const { isOrucumActive, toggleOrucum } = useOrucum();
  const breath = useBreath(0, 1, isOrucumActive ? 1200 : undefined);
  const scale = breath.interpolate({ inputRange: [0, 1], outputRange: [1, 1.02] });
  const glow = breath.interpolate({ inputRange: [0, 1], outputRange: [0, 0.5] });
  return (
    <View style={styles.header}>
      <View style={styles.tile}>
        <LocationIcon size={18} color={palette.green} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.place}>{`${city}, ${country}`}</Text>
        <Text numberOfLines={1} style={styles.source}>
          {source}
        </Text>
      </View>
      <Pressable
        role="switch"
        aria-checked={isOrucumActive}
        aria-label="ORUCUM"
        onPress={() => {
          hapticMedium();
          toggleOrucum();
        }}
      >
        <Animated.View style={[styles.switch, isOrucumActive && styles.on, { transform: [{ scale }] }]}>
          {isOrucumActive && <Animated.View style={[styles.glow, { opacity: glow }]} />}
          <CrescentIcon size={14} color={isOrucumActive ? TEAL : 'rgba(255,255,255,0.4)'} />
          <Text style={[styles.word, isOrucumActive && styles.wordOn]}>ORUCUM</Text>
          <Text style={[styles.state, isOrucumActive && styles.stateOn]}>{isOrucumActive ? 'ON' : 'OFF'}</Text>
        </Animated.View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14, borderRadius: 20, backgroundColor: palette.card },
  tile: { width: 36, height: 36, borderRadius: 10, alignItems: 'center', justifyContent: 'center', backgroundColor: palette.surface },
  texts: { flex: 1 },
  place: { fontSize: 15, lineHeight: 20, fontWeight: '600', color: palette.text },
  source: { fontSize: 12, lineHeight: 16, color: palette.muted },
  switch: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
    backgroundColor: palette.surface,
  },
  on: { backgroundColor: 'rgba(0, 150, 136, 0.2)' },
  glow: { ...StyleSheet.absoluteFill, borderRadius: 18, boxShadow: `0 0 12px ${TEAL}` },
  word: { fontSize: 12, lineHeight: 16, fontWeight: '700', color: palette.muted },
  wordOn: { color: TEAL },
  state: { fontSize: 11, lineHeight: 14, fontWeight: '700', color: palette.muted },
  stateOn: { color: palette.green },
});
