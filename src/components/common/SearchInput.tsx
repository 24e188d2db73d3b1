import type { ComponentRef, Ref } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, TextInput, View } from 'react-native';
import { CloseIcon, SearchIcon } from '@/components/icons/actions';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { resolveAll } from '@/theme/tokens';

interface SearchInputProps {
  text: string;
  onChange: (text: string) => void;
  placeholder: string;
  /** What a screen reader calls it. */
  label: string;
  /** Results are on their way. */
  isBusy?: boolean;
  /** For a screen that is opened to search. */
  autoFocus?: boolean;
  ref?: Ref<ComponentRef<typeof TextInput>>;
}

/** The search field of a screen. In a sheet stands `SheetTextInput`, which the keyboard lifts. */
export function SearchInput({ text, onChange, placeholder, label, isBusy = false, autoFocus, ref }: SearchInputProps) {
  const { t } = useTranslation();
  const c = resolveAll(useThemeMode().colorScheme);
  return (
    <View style={[styles.bar, { backgroundColor: c.fillTertiary }]}>
      <SearchIcon size={18} color={c.labelSecondary} />
      <TextInput
        ref={ref}
        autoFocus={autoFocus}
        value={text}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={c.labelSecondary}
        aria-label={label}
        autoCorrect={false}
        returnKeyType="search"
        style={[styles.input, { color: c.label }]}
      />
      {isBusy && <ActivityIndicator size="small" color={c.tintPrimary} />}
      {text ? (
        <Pressable role="button" aria-label={t('common.clear')} onPress={() => onChange('')} style={styles.clear}>
          <CloseIcon size={15} color={c.labelSecondary} />
        </Pressable>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', paddingStart: 12, borderRadius: 12 },
  // A browser's field keeps a width of its own otherwise, and frames what the caret shows already.
  input: { flex: 1, minWidth: 0, minHeight: 44, paddingHorizontal: 8, fontSize: 17, textAlign: 'auto', outlineStyle: 'solid', outlineWidth: 0 },
  clear: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
