import type { Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { SheetTextInput } from '@/components/common/BottomSheet';
import { CloseIcon, SearchIcon } from '@/components/icons/Icons';
import { alignedWithLayout } from '@/components/profile/FormField';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { labels, resolve, separatorsFills } from '@/theme/tokens';

/** Options are for the browser; the phone ignores them. */
export interface Focusable {
  focus: (options?: { preventScroll: boolean }) => void;
}

interface SearchFieldProps {
  text: string;
  onChange: (text: string) => void;
  /** What to search for; a place without it. */
  label?: string;
  ref?: Ref<Focusable>;
}

export function SearchField({ text, onChange, label, ref }: SearchFieldProps) {
  const { t } = useTranslation();
  const name = label ?? t('settings.searchLocation');
  const { colorScheme } = useThemeMode();
  const secondary = resolve(labels.labelSecondary, colorScheme);
  return (
    <View style={[styles.bar, { backgroundColor: resolve(separatorsFills.fillTertiary, colorScheme) }]}>
      <SearchIcon size={15} color={secondary} />
      <SheetTextInput
        // The library's type for it lacks the field's methods.
        ref={ref as never}
        value={text}
        onChangeText={onChange}
        placeholder={name}
        placeholderTextColor={secondary}
        aria-label={name}
        autoCapitalize="words"
        autoCorrect={false}
        returnKeyType="search"
        style={[styles.input, alignedWithLayout(), { color: resolve(labels.label, colorScheme) }]}
      />
      {text ? (
        <Pressable role="button" aria-label={t('common.clear')} onPress={() => onChange('')} style={styles.clear}>
          <CloseIcon size={15} color={secondary} />
        </Pressable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', marginHorizontal: 16, marginVertical: 8, paddingStart: 12, borderRadius: 10 },
  // A browser's field keeps a width of its own otherwise, and frames what the caret shows already.
  input: { flex: 1, minWidth: 0, minHeight: 44, paddingHorizontal: 8, fontSize: 17, outlineStyle: 'solid', outlineWidth: 0 },
  clear: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
