/*
 * Draws the mosque and compass icons, two states of the user marker and a tooltip for each coach
 * mark. The theme gives the colours, and the only local state is the list of tooltips that were
 * dismissed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { COACH_MARKS, CoachMarkTooltip } from '@/components/mosque/CoachMarks';
import { AccessibleIcon, AcIcon, ParkingIcon, PhoneIcon, PrayerIcon, WudhuIcon } from '@/components/mosque/MosqueIcons';
import { CompactCompassIcon, UserLocationMarker } from '@/components/qibla/mapIcons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve } from '@/theme/tokens';

/**
 * The order never changes, so the index is good enough as a key.
 */
const ICONS = [PrayerIcon, PhoneIcon, WudhuIcon, ParkingIcon, AccessibleIcon, AcIcon, CompactCompassIcon];

/** Tips and drawings for the two maps that no screen shows. */
export function Finder() {
  const { colorScheme, isDark } = useThemeMode();
  // Holds the ids of dismissed tips. Visibility is derived from absence: with an empty list all
  // tips are visible, and dismissing one adds its id and hides that one alone. Nothing removes an
  // id, so tips return only on a new mount.
  const [closed, setClosed] = useState<string[]>([]);
  return (
    <>
      <View style={styles.row}>
        {ICONS.map((Icon, index) => (
          <Icon key={index} size={32} color={resolve(labels.label, colorScheme)} />
        ))}
      </View>
      <View style={styles.row}>
        <UserLocationMarker isDark={isDark} isAligned={false} />
        <UserLocationMarker isDark={isDark} isAligned heading={150} />
      </View>
      {COACH_MARKS.map((config) => (
        <View key={config.id} style={styles.place}>
          <CoachMarkTooltip config={config} visible={!closed.includes(config.id)} onDismiss={() => setClosed([...closed, config.id])} scheme={colorScheme} />
        </View>
      ))}
    </>
  );
}

/**
 * A place keeps its height of 120 after its tip is closed, so the tips below do not move up.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 16, padding: 16 },
  place: { height: 120 },
});
