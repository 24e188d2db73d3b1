import { type ComponentRef, memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type HostInstance, LayoutAnimation, StyleSheet, View } from 'react-native';
import { useReducedMotion } from '@/hooks/useReducedMotion';
import { useTranslation } from '@/i18n';
import { useHomeNavigation } from '@/screens/home/useHomeNavigation';
import { animateLayout } from '@/utils/animateLayout';
import { hapticLight } from '@/utils/haptics';
import type { PrayerKey, TrackedPrayerKey } from '@/utils/prayerNames';
import { PrayerTrackingMiniDuo } from './PrayerTrackingMiniDuo';
import { PrayerTrackingWidget } from './PrayerTrackingWidget';
import { TasbihMiniDuo } from './TasbihMiniDuo';
import { TasbihWidget } from './TasbihWidget';

/** One of the prayers that are ticked off. */
export interface TrackedPrayerRow {
  key: TrackedPrayerKey;
  name: string;
  /** HH:MM */
  time: string;
}

interface WidgetDuoSectionProps {
  prayers: TrackedPrayerRow[];
  currentPrayerKey: PrayerKey | null;
  /** Gets the cards once one is opened, to bring them into sight: they are much higher then. */
  onOpen?: (cards: HostInstance) => void;
}

type DuoMode = 'duo' | 'prayer-expanded' | 'tasbih-expanded';

const { Types, Properties } = LayoutAnimation;
const CHANGE = {
  duration: 400,
  create: { type: Types.easeInEaseOut, property: Properties.opacity },
  update: { type: Types.spring, springDamping: 0.7 },
  delete: { type: Types.easeInEaseOut, property: Properties.opacity },
};

/** Prayers and tasbih of the day, side by side until one of them is opened. */
export const WidgetDuoSection = memo(
  function WidgetDuoSection({ prayers, currentPrayerKey, onOpen }: WidgetDuoSectionProps) {
    const { t } = useTranslation();
    const { navigate } = useHomeNavigation();
    const reduced = useReducedMotion();
    const [mode, setMode] = useState<DuoMode>('duo');
    const [last, setLast] = useState<DuoMode>();

    const section = useRef<ComponentRef<typeof View>>(null);
    const tellOpened = useEffectEvent(() => section.current && onOpen?.(section.current));
    useEffect(() => {
      if (mode !== 'duo') tellOpened();
    }, [mode]);

    const toggle = (opened: DuoMode) => () => {
      hapticLight();
      animateLayout(reduced, CHANGE);
      setMode(mode === opened ? 'duo' : opened);
      setLast(opened);
    };
    const togglePrayers = toggle('prayer-expanded');
    const toggleTasbih = toggle('tasbih-expanded');

    if (mode === 'duo') {
      return (
        <View role="group" aria-label={t('worshipTracking.title')} style={[styles.section, styles.row]}>
          <PrayerTrackingMiniDuo prayers={prayers} currentPrayerKey={currentPrayerKey} onPress={togglePrayers} takesFocus={last === 'prayer-expanded'} />
          <TasbihMiniDuo onPress={toggleTasbih} takesFocus={last === 'tasbih-expanded'} />
        </View>
      );
    }
    const cards = [
      <PrayerTrackingWidget
        key="prayers"
        prayers={prayers}
        currentPrayerKey={currentPrayerKey}
        isExpanded={mode === 'prayer-expanded'}
        onToggleExpand={togglePrayers}
        onNavigate={() => {
          hapticLight();
          navigate('PrayerTracking');
        }}
      />,
      <TasbihWidget key="tasbih" isExpanded={mode === 'tasbih-expanded'} onToggleExpand={toggleTasbih} />,
    ];
    return <View ref={section} style={styles.section}>{mode === 'prayer-expanded' ? cards : cards.reverse()}</View>;
  },
  // The home screen makes `prayers` anew with each of its drawings.
  (before, now) => before.currentPrayerKey === now.currentPrayerKey && JSON.stringify(before.prayers) === JSON.stringify(now.prayers),
);

const styles = StyleSheet.create({
  section: { marginHorizontal: 16, marginBottom: 12, gap: 12 },
  row: { flexDirection: 'row' },
});
