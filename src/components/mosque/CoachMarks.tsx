import { useEffect, useState } from 'react';
import { Animated, Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { CloseIcon } from '@/components/icons/Icons';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { type TranslationKey, useTranslation } from '@/i18n';
import { nativeDriver } from '@/platform/nativeDriver';
import { storage } from '@/platform/storage';
import type { ColorScheme } from '@/theme/tokens';
import { hasWorked } from '@/utils/hasWorked';

export interface CoachMarkConfig {
  id: string;
  titleKey: TranslationKey;
  descriptionKey: TranslationKey;
  icon: string;
  /** On which side of what it explains the tip stands. */
  position: 'top' | 'bottom';
  arrowPosition: 'left' | 'center' | 'right';
}

export const COACH_MARKS: readonly CoachMarkConfig[] = [
  { id: 'search', titleKey: 'mosque.coachMarks.searchTitle', descriptionKey: 'mosque.coachMarks.searchDesc', icon: '🔍', position: 'bottom', arrowPosition: 'center' },
  { id: 'filter', titleKey: 'mosque.coachMarks.filterTitle', descriptionKey: 'mosque.coachMarks.filterDesc', icon: '⚡', position: 'bottom', arrowPosition: 'left' },
  { id: 'bottomSheet', titleKey: 'mosque.coachMarks.listTitle', descriptionKey: 'mosque.coachMarks.listDesc', icon: '📋', position: 'top', arrowPosition: 'center' },
  { id: 'navigate', titleKey: 'mosque.coachMarks.navigateTitle', descriptionKey: 'mosque.coachMarks.navigateDesc', icon: '🧭', position: 'top', arrowPosition: 'right' },
];

const keyOf = (id: string) => `@mosque_coach_${id}`;
const allKeys = () => COACH_MARKS.map(({ id }) => keyOf(id));

interface Tips {
  activeCoachMark: string | null;
  dismissed: string[];
  /** The stored flags have been read, or can't be. */
  ready: boolean;
}

/** Which of the finder's tips is due: one at a time, and none that the user has dismissed. */
export function useCoachMarks() {
  const [{ activeCoachMark, dismissed, ready }, setTips] = useState<Tips>({ activeCoachMark: null, dismissed: [], ready: false });

  useEffect(() => {
    const take = (flags: (string | null)[]) => {
      const stored = COACH_MARKS.filter((_, index) => flags[index] === 'true').map(({ id }) => id);
      setTips((tips) => ({ ...tips, dismissed: [...tips.dismissed, ...stored], ready: true }));
    };
    storage.getMany(allKeys()).then(take, () => take([]));
  }, []);

  return {
    activeCoachMark,
    ready,
    shouldShow: (id: string) => ready && activeCoachMark === id && !dismissed.includes(id),
    trigger: (id: string) => setTips((tips) => (tips.activeCoachMark || tips.dismissed.includes(id) ? tips : { ...tips, activeCoachMark: id })),
    dismiss: (id: string) => {
      setTips((tips) => ({ ...tips, activeCoachMark: tips.activeCoachMark === id ? null : tips.activeCoachMark, dismissed: [...tips.dismissed, id] }));
      storage.setItem(keyOf(id), 'true').catch(() => undefined);
    },
    resetAll: async () => {
      if (await hasWorked(storage.removeMany(allKeys()))) setTips((tips) => ({ ...tips, activeCoachMark: null, dismissed: [] }));
    },
  };
}

interface CoachMarkTooltipProps {
  config: CoachMarkConfig;
  visible: boolean;
  onDismiss: () => void;
  scheme: ColorScheme;
  /** Where it stands. */
  style?: StyleProp<ViewStyle>;
}

const FILLS = { light: 'rgba(26, 47, 74, 0.95)', dark: 'rgba(30, 50, 70, 0.98)' };
const ARROW_PLACES = { left: 'flex-start', center: 'center', right: 'flex-end' } as const;

export function CoachMarkTooltip({ visible, ...tip }: CoachMarkTooltipProps) {
  return visible ? <Tip {...tip} /> : null;
}

function Tip({ config, onDismiss, scheme, style }: Omit<CoachMarkTooltipProps, 'visible'>) {
  const { t } = useTranslation();
  const reduced = useReducedMotion();
  const isBelow = config.position === 'bottom';
  const [opacity] = useState(() => new Animated.Value(0));
  const [translateY] = useState(() => new Animated.Value(isBelow ? 10 : -10));
  useEffect(() => {
    if (reduced) {
      opacity.setValue(1);
      translateY.setValue(0);
      return;
    }
    const entrance = Animated.parallel([
      Animated.timing(opacity, { toValue: 1, duration: 300, useNativeDriver: nativeDriver }),
      Animated.spring(translateY, { toValue: 0, damping: 20, stiffness: 300, useNativeDriver: nativeDriver }),
    ]);
    entrance.start();
    return () => entrance.stop();
  }, [opacity, translateY, reduced]);

  const arrow = (
    <View style={[styles.arrow, { alignSelf: ARROW_PLACES[config.arrowPosition] }]}>
      <Svg width={16} height={8} aria-hidden>
        <Path d={isBelow ? 'M0 8 8 0l8 8z' : 'M0 0l8 8 8-8z'} fill={FILLS[scheme]} />
      </Svg>
    </View>
  );
  return (
    <Animated.View style={[styles.tip, style, { opacity, transform: [{ translateY }] }]}>
      {isBelow && arrow}
      <View style={[styles.card, { backgroundColor: FILLS[scheme] }]}>
        <Text aria-hidden style={styles.icon}>
          {config.icon}
        </Text>
        <View style={styles.texts}>
          <Text style={styles.title}>{t(config.titleKey)}</Text>
          <Text style={styles.description}>{t(config.descriptionKey)}</Text>
        </View>
        <Pressable role="button" aria-label={t('common.close')} hitSlop={8} onPress={onDismiss} style={styles.close}>
          <CloseIcon size={16} color="#FFFFFF" />
        </Pressable>
      </View>
      {!isBelow && arrow}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  tip: { position: 'absolute', start: 16, end: 16, zIndex: 100 },
  arrow: { marginHorizontal: 24 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14, borderRadius: 14 },
  icon: { fontSize: 22, color: '#FFFFFF' },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 15, fontWeight: '600', color: '#FFFFFF' },
  description: { fontSize: 13, color: 'rgba(255, 255, 255, 0.75)' },
  close: { padding: 6 },
});
