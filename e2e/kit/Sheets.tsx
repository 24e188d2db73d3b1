/*
 * Opens bottom sheets with different contents, an alert, and a panel that stays on the page. A
 * single value names the open sheet, so opening one closes another. The exception is the selection
 * sheet, which has a second switch so that it can also lie above the nested sheet while that one
 * stays open. Sheets are mounted the whole time and are shown and hidden through visible.
 */
import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { BottomPanel, BottomSheet, SheetFlatList, SheetScrollView, SheetTextInput } from '@/components/common/BottomSheet';
import { SelectionSheet } from '@/components/common/SelectionSheet';
import { InsetGroupedSection, InsetSeparator, SettingRow } from '@/components/settings';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useTranslation } from '@/i18n';
import { SUPPORTED_LANGUAGES } from '@/i18n/languages';
import { showAlert } from '@/platform/alerts';
import { labels, resolve, separatorsFills } from '@/theme/tokens';

/**
 * Each name is also the title of the row that opens the sheet; no value at all means that none of
 * them is open.
 */
type Open = 'selection' | 'content' | 'list' | 'field' | 'nested';

export function Sheets() {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const [open, setOpen] = useState<Open>();
  const [language, setLanguage] = useState('tr');
  // Kept apart from open, since the nested sheet must stay visible below the selection sheet.
  const [above, setAbove] = useState(false);
  const color = resolve(labels.label, colorScheme);
  const close = () => setOpen(undefined);
  const row = (name: Open) => <SettingRow title={name} drillDown={{ onPress: () => setOpen(name) }} />;
  // The language code becomes the id, so it is what selectedId is compared with and what onSelect
  // stores. Choosing changes the mark in this list, not the language of the page.
  const languages = SUPPORTED_LANGUAGES.map(({ code, nativeName, name, flag }) => ({
    id: code,
    title: nativeName,
    description: name,
    icon: <Text style={styles.flag}>{flag}</Text>,
  }));

  // Used by the row on the page and by the one in the nested sheet, so the same alert can be seen
  // above both. Its buttons have no handlers, so neither answer changes anything here.
  const ask = () =>
    showAlert(t('settings.clearCache'), t('settings.clearCacheDesc'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('common.clear') },
    ]);

  // The selection sheet closes in two ways. Opened from the nested sheet, above is true and open
  // is "nested", so closing resets only above and the nested sheet remains; opened from the first
  // row, above is false and closing clears open. The list has 60 items, 0 to 59, to give it
  // something to scroll. Its keyExtractor can be String itself, which ignores the index passed as
  // second argument, so item 7 gets the key "7".
  return (
    <>
      <InsetGroupedSection>
        {row('selection')}
        <InsetSeparator inset={16} />
        {row('content')}
        <InsetSeparator inset={16} />
        {row('list')}
        <InsetSeparator inset={16} />
        {row('field')}
        <InsetSeparator inset={16} />
        {row('nested')}
        <InsetSeparator inset={16} />
        <SettingRow title="alert" drillDown={{ onPress: ask }} />
      </InsetGroupedSection>

      <SelectionSheet
        visible={open === 'selection' || above}
        onClose={() => (above ? setAbove(false) : close())}
        title={t('settings.languageSelection')}
        subtitle={t('settings.languageSelectionDesc')}
        options={languages}
        selectedId={language}
        onSelect={setLanguage}
      />
      <BottomSheet visible={open === 'content'} onClose={close} title={t('settings.location')}>
        <SheetScrollView>
          {open && <Text style={[styles.text, { color }]}>{t('settings.batteryOptDesc')}</Text>}
        </SheetScrollView>
      </BottomSheet>
      <BottomSheet visible={open === 'list'} onClose={close} title={t('settings.language')} snapPoints={['50%', '90%']}>
        <SheetFlatList
          data={Array.from({ length: 60 }, (_, index) => index)}
          keyExtractor={String}
          renderItem={({ item }: { item: number }) => <Text style={[styles.text, { color }]}>{item}</Text>}
        />
      </BottomSheet>
      <BottomSheet visible={open === 'field'} onClose={close} title={t('settings.searchLocation')} snapPoints={['50%']}>
        <SheetScrollView>
          <SheetTextInput
            aria-label={t('settings.searchLocation')}
            placeholder={t('settings.searchLocation')}
            placeholderTextColor={resolve(labels.labelTertiary, colorScheme)}
            style={[styles.field, { color, backgroundColor: resolve(separatorsFills.fillTertiary, colorScheme) }]}
          />
        </SheetScrollView>
      </BottomSheet>
      <BottomSheet visible={open === 'nested'} onClose={close} title="nested">
        <SheetScrollView>
          <SettingRow title="selection above" drillDown={{ onPress: () => setAbove(true) }} />
          <SettingRow title="alert above" drillDown={{ onPress: ask }} />
        </SheetScrollView>
      </BottomSheet>
      <Panel />
    </>
  );
}

/** Stands for a map with its floating panel. */
function Panel() {
  const { colorScheme } = useThemeMode();
  const color = resolve(labels.label, colorScheme);
  // A shared value keeps its identity between renders and can change during a drag without
  // rendering Panel again.
  const position = useSharedValue(0);
  return (
    <View style={styles.map}>
      <BottomPanel
        snapPoints={['30%', '90%']}
        bottomInset={16}
        position={position}
        header={<TextInput aria-label="panel search" placeholder="…" style={[styles.field, { color }]} />}
      >
        <SheetScrollView>
          <Text style={[styles.text, { color }]}>BottomPanel</Text>
        </SheetScrollView>
      </BottomPanel>
    </View>
  );
}

/**
 * The map has a fixed height because it stands in a scrolling page, where it has no height of its
 * own to fill; hiding the overflow cuts off whatever part of the panel reaches beyond it.
 */
const styles = StyleSheet.create({
  flag: { fontSize: 20 },
  text: { fontSize: 17, padding: 16 },
  field: { margin: 16, padding: 12, borderRadius: 10, fontSize: 17 },
  map: { height: 360, margin: 16, backgroundColor: '#7FA6B5', overflow: 'hidden' },
});
