/*
 * Draws the legend twice, with and without isMarked, in the page's colour scheme, so that the two
 * forms can be compared one above the other.
 */
import { StyleSheet, View } from 'react-native';
import { TajweedLegend } from '@/components/reader/TajweedLegend';
import { useThemeMode } from '@/contexts/ThemeContext';

/** Both legends, which no screen shows yet. */
export function Tajweed() {
  const { colorScheme } = useThemeMode();
  return (
    <View style={styles.legends}>
      <TajweedLegend scheme={colorScheme} isMarked />
      <TajweedLegend scheme={colorScheme} />
    </View>
  );
}

const styles = StyleSheet.create({ legends: { gap: 24, padding: 16 } });
