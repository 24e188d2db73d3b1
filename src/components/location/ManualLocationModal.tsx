import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { BottomSheet, SheetScrollView, SheetTextInput } from '@/components/common/BottomSheet';
import { DirectionalChevron } from '@/components/common/DirectionalChevron';
import { ClockIcon, CloseIcon, LocationIcon, SearchIcon } from '@/components/icons/Icons';
import { InsetGroupedSection } from '@/components/settings';
import type { SelectedPlace } from '@/contexts/LocationContext';
import { useNetwork } from '@/contexts/NetworkContext';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useRecentLocations } from '@/hooks/useRecentLocations';
import { useTranslation } from '@/i18n';
import { labels, resolve, separatorsFills, tint } from '@/theme/tokens';
import { hapticLight, hapticSuccess } from '@/utils/haptics';
import { PlaceRows } from './PlaceRows';
import { usePlaceSearch } from './usePlaceSearch';

interface ManualLocationModalProps {
  visible: boolean;
  onClose: () => void;
  /** Storing the place is the caller's part. */
  onSelectLocation: (place: SelectedPlace) => void;
  /** What the use-my-location row starts; the sheet closes without waiting for it. */
  onEnableGPS?: () => void;
  showGPSButton?: boolean;
  /** The chosen calculation method: all but Türkiye's official times work for the whole world. */
  method?: string;
}

/** Lets the user search for the city whose prayer times they want. */
export function ManualLocationModal({ visible, onClose, onSelectLocation, onEnableGPS, showGPSButton = false, method }: ManualLocationModalProps) {
  const { t } = useTranslation();
  const { colorScheme } = useThemeMode();
  const { isOffline } = useNetwork();
  const [text, setText] = useState('');
  const field = useRef<{ focus: () => void }>(null);
  const { search, retry } = usePlaceSearch(text, method !== undefined && method !== 'diyanet');
  const { recentLocations, addRecentLocation, reload } = useRecentLocations();

  const refresh = useEffectEvent(reload);
  useEffect(() => {
    if (!visible) return;
    void refresh();
    const timer = setTimeout(() => field.current?.focus(), SLIDE_MS);
    return () => clearTimeout(timer);
  }, [visible]);

  const close = () => {
    setText('');
    onClose();
  };
  const pick = (place: SelectedPlace) => {
    hapticSuccess();
    void addRecentLocation(place);
    onSelectLocation(place);
    close();
  };

  const tintColor = resolve(tint.tintPrimary, colorScheme);
  const color = resolve(labels.label, colorScheme);
  const secondary = resolve(labels.labelSecondary, colorScheme);

  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      title={t('settings.selectLocation')}
      snapPoints={['92%']}
      header={
        <View style={styles.header}>
          <View style={styles.side}>
            <Pressable role="button" aria-label={t('common.cancel')} onPress={close} style={({ pressed }) => [styles.cancel, pressed && styles.pressed]}>
              <Text style={[styles.cancelText, { color: tintColor }]}>{t('common.cancel')}</Text>
            </Pressable>
          </View>
          <Text role="heading" style={[styles.title, { color }]}>
            {t('settings.selectLocation')}
          </Text>
          <View style={styles.side} />
        </View>
      }
    >
      <View style={[styles.field, { backgroundColor: resolve(separatorsFills.fillTertiary, colorScheme) }]}>
        <SearchIcon size={15} color={secondary} />
        <SheetTextInput
          ref={(input: unknown) => {
            field.current = input as typeof field.current;
          }}
          value={text}
          onChangeText={setText}
          placeholder={t('settings.searchLocation')}
          placeholderTextColor={secondary}
          aria-label={t('settings.searchLocation')}
          autoCapitalize="words"
          autoCorrect={false}
          returnKeyType="search"
          style={[styles.input, { color }]}
        />
        {text ? (
          <Pressable role="button" aria-label={t('common.clear')} onPress={() => setText('')} style={styles.clear}>
            <CloseIcon size={15} color={secondary} />
          </Pressable>
        ) : null}
      </View>
      <SheetScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        {showGPSButton && onEnableGPS ? (
          <InsetGroupedSection>
            <Pressable
              role="button"
              aria-label={t('settings.useCurrentLocation')}
              onPress={() => {
                hapticLight();
                onEnableGPS();
                close();
              }}
              style={({ pressed }) => [styles.here, pressed && styles.pressed]}
            >
              <LocationIcon size={18} color={tintColor} />
              <Text style={[styles.hereText, { color: tintColor }]}>{t('settings.useCurrentLocation')}</Text>
              <DirectionalChevron color={resolve(labels.labelTertiary, colorScheme)} />
            </Pressable>
          </InsetGroupedSection>
        ) : null}
        {search.status === 'searching' ? (
          <View style={styles.notice}>
            <ActivityIndicator size="large" color={tintColor} />
            <Text style={[styles.noticeText, { color: secondary }]}>{t('settings.searching')}</Text>
          </View>
        ) : search.status === 'failed' ? (
          <View style={styles.notice} role="alert">
            <Text style={[styles.noticeTitle, { color }]}>{t('common.errorTitle')}</Text>
            <Text style={[styles.noticeText, { color: secondary }]}>{t(isOffline ? 'quran.errorDesc' : 'common.errorMessage')}</Text>
            <Pressable role="button" onPress={retry} style={({ pressed }) => [styles.retry, pressed && styles.pressed]}>
              <Text style={[styles.cancelText, { color: tintColor }]}>{t('common.retry')}</Text>
            </Pressable>
          </View>
        ) : search.status === 'found' && search.places.length === 0 ? (
          <View style={styles.notice}>
            <SearchIcon size={48} color={secondary} />
            <Text style={[styles.noticeTitle, { color }]}>{t('settings.noResults')}</Text>
            <Text style={[styles.noticeText, { color: secondary }]}>{t('settings.noResultsDesc')}</Text>
          </View>
        ) : search.status === 'found' ? (
          <PlaceRows header={t('settings.searchResults')} places={search.places} Icon={LocationIcon} onPick={pick} />
        ) : recentLocations.length > 0 ? (
          <PlaceRows
            header={t('settings.recentSearches')}
            places={recentLocations.map((place, index) => ({ ...place, key: String(place.locationId ?? `recent_${index}`) }))}
            Icon={ClockIcon}
            onPick={pick}
          />
        ) : (
          <Text style={[styles.noticeText, styles.notice, { color: secondary }]}>{t('settings.searchHint')}</Text>
        )}
      </SheetScrollView>
    </BottomSheet>
  );
}

/** Opening the keyboard while the sheet slides in would make both stutter. */
const SLIDE_MS = 300;

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  side: { flex: 1, alignItems: 'flex-start' },
  cancel: { minHeight: 44, justifyContent: 'center' },
  cancelText: { fontSize: 17, lineHeight: 22 },
  title: { fontSize: 17, fontWeight: '600', lineHeight: 22, textAlign: 'center', flexShrink: 1 },
  pressed: { opacity: 0.5 },
  field: { flexDirection: 'row', alignItems: 'center', borderRadius: 10, marginHorizontal: 16, marginVertical: 8, paddingStart: 10 },
  input: { flex: 1, minHeight: 44, fontSize: 17, paddingHorizontal: 8, textAlign: 'auto' },
  clear: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  content: { paddingBottom: 40 },
  here: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44, paddingHorizontal: 16, paddingVertical: 10 },
  hereText: { flex: 1, fontSize: 17, lineHeight: 22 },
  notice: { alignItems: 'center', paddingHorizontal: 32, paddingTop: 48, gap: 8 },
  noticeTitle: { fontSize: 20, fontWeight: '600', lineHeight: 25, textAlign: 'center' },
  noticeText: { fontSize: 15, lineHeight: 20, textAlign: 'center' },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
});
