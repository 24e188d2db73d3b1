import { StyleSheet, Text, View } from 'react-native';
import { ShieldIcon } from '@/components/icons/Icons';
import { useThemeMode } from '@/contexts/ThemeContext';
import { labels, resolve, separatorsFills } from '@/theme/tokens';

/** A small word of trust at the end of a form. */
export function SecurityNote({ text }: { text: string }) {
  const { colorScheme } = useThemeMode();
  const color = resolve(labels.labelSecondary, colorScheme);
  return (
    <View style={[styles.note, { borderColor: resolve(separatorsFills.separator, colorScheme) }]}>
      <ShieldIcon size={14} color={color} />
      <Text style={[styles.noteText, { color }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  noteText: { flexShrink: 1, fontSize: 12, lineHeight: 16 },
});
