import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { resolve, separatorsFills } from '@/theme/tokens';

/** The line between two rows of a card; `inset` is where it starts. */
export const InsetSeparator = memo(function InsetSeparator({ inset = 54 }: { inset?: number }) {
  const { colorScheme } = useThemeMode();
  return <View style={[styles.line, { marginStart: inset, backgroundColor: resolve(separatorsFills.separator, colorScheme) }]} />;
});

const styles = StyleSheet.create({
  line: { height: StyleSheet.hairlineWidth },
});
