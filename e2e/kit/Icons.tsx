/*
 * Draws a labelled grid of everything the icon module exports, so a newly exported icon appears
 * without a change here. The cast tells the compiler that each export is a component taking
 * IconProps; an export of another kind would fail when rendered.
 */
import type { ComponentType } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import * as icons from '@/components/icons/Icons';
import type { IconProps } from '@/components/icons/drawing';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve } from '@/theme/tokens';

/**
 * The label drops the ending only: CloudIcon becomes Cloud.
 */
export function Icons() {
  const { colorScheme } = useThemeMode();
  return (
    <View style={styles.grid}>
      {Object.entries(icons as Record<string, ComponentType<IconProps>>).map(([name, Icon]) => (
        <View key={name} style={styles.cell}>
          <Icon size={28} color={resolve(labels.label, colorScheme)} />
          <Text numberOfLines={1} style={[styles.name, { color: resolve(labels.labelSecondary, colorScheme) }]}>
            {name.replace(/Icon$/, '')}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Cells have a fixed width, so long names are cut to one line instead of widening a column.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: 8 },
  cell: { width: 74, alignItems: 'center', gap: 4, paddingVertical: 8 },
  name: { fontSize: 10 },
});
