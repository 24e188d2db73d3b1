import { Pressable, StyleSheet } from 'react-native';
import { SearchIcon } from '@/components/icons/actions';
import { FitText } from '@/platform/FitText';
import type { ResolvedColors } from '@/theme/tokens';

interface QuranSearchBarProps {
  placeholder: string;
  onPress: () => void;
  colors: ResolvedColors;
}

/** Looks like a search field and opens the search. */
export function QuranSearchBar({ placeholder, onPress, colors: c }: QuranSearchBarProps) {
  return (
    <Pressable
      accessibilityRole="search"
      aria-label={placeholder}
      onPress={onPress}
      style={({ pressed }) => [styles.bar, { backgroundColor: c.fillTertiary }, pressed && styles.pressed]}
    >
      <SearchIcon size={18} strokeWidth={1.8} color={c.labelSecondary} />
      <FitText style={[styles.text, { color: c.labelSecondary }]}>{placeholder}</FitText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, marginHorizontal: 16, paddingHorizontal: 12, borderRadius: 12 },
  pressed: { opacity: 0.7 },
  text: { flex: 1, fontSize: 15, lineHeight: 20 },
});
