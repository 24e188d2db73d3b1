import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

interface BadgeLabelProps {
  text: string;
  color: string;
  backgroundColor: string;
  icon?: ReactNode;
}

/** A pill that tells the state of a row. */
export const BadgeLabel = memo(function BadgeLabel({ text, color, backgroundColor, icon }: BadgeLabelProps) {
  return (
    <View style={[styles.pill, { backgroundColor }]}>
      {icon}
      <Text style={[styles.text, { color }]}>{text}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
  },
  text: { fontSize: 12, lineHeight: 16, fontWeight: '600' },
});
