import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { loadDiyanetPage, preloadAdjacentPages } from '@/services/diyanetMushafCache';
import { quranReader, resolve } from '@/theme/tokens';
import { toArabicNumeral } from '@/utils/arabicNumerals';
import { useNewest } from '@/utils/newest';
import type { Scheme } from './types';

interface MushafDiyanetPageProps {
  page: number;
  scheme: Scheme;
  height: number;
  /** What covers the end of the page. */
  endSpace: number;
  isOnShow: boolean;
  /** Told when the page can be read: it is turned to, and its picture is there. */
  onShow: (page: number) => void;
  onTap: () => void;
}

/** The picture of a printed page. */
export function MushafDiyanetPage({ page, scheme, height, endSpace, isOnShow, onShow, onTap }: MushafDiyanetPageProps) {
  const { t } = useTranslation();
  const [picture, setPicture] = useState<string | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [attempt, setAttempt] = useState(1);
  const loads = useNewest();

  const load = useEffectEvent(() => {
    const isNewest = loads.begin();
    loadDiyanetPage(page).then(
      (address) => isNewest() && setPicture(address),
      () => isNewest() && setFailed(true),
    );
  });
  useEffect(() => load(), [attempt]);
  const retry = () => {
    setFailed(false);
    setAttempt(attempt + 1);
  };

  const show = useEffectEvent(() => {
    onShow(page);
    void preloadAdjacentPages(page);
  });
  useEffect(() => {
    if (isOnShow && picture) show();
  }, [isOnShow, picture]);

  const gold = resolve(quranReader.gold, scheme);
  if (hasFailed) {
    return (
      <View style={[styles.page, styles.middle, { height }]}>
        <Text style={[styles.text, { color: resolve(quranReader.mushafText, scheme) }]}>{t('reader.diyanetLoadError')}</Text>
        <Text style={[styles.reason, { color: resolve(quranReader.mushafHeaderText, scheme) }]}>{t('quran.errorDesc')}</Text>
        <Pressable role="button" onPress={retry} style={({ pressed }) => [styles.retry, { borderColor: gold }, pressed && styles.pressed]}>
          <Text style={[styles.text, { color: gold }]}>{t('quran.retry')}</Text>
        </Pressable>
      </View>
    );
  }
  return (
    // Not a control: what it hides and shows comes back by itself to whoever needs it.
    <Pressable aria-hidden={!isOnShow} accessible={false} focusable={false} onPress={onTap} onLongPress={() => {}} style={[styles.page, { height, paddingBottom: endSpace }]}>
      {picture ? (
        <>
          <Image
            source={{ uri: picture }}
            resizeMode="contain"
            accessible
            aria-label={`${t('quran.sayfa')} ${page}`}
            style={[styles.picture, scheme === 'dark' && styles.dimmed]}
          />
          <Text allowFontScaling={false} aria-hidden style={[styles.number, { color: gold }]}>
            {toArabicNumeral(page)}
          </Text>
        </>
      ) : (
        <View style={[styles.page, styles.middle]}>
          <ActivityIndicator accessibilityLabel={t('reader.loading')} size="small" color={gold} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  picture: { flex: 1, width: '100%' },
  dimmed: { opacity: 0.9 },
  number: { fontSize: 13, lineHeight: 20, textAlign: 'center', opacity: 0.8 },
  text: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  reason: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  retry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 24, borderWidth: 1, borderRadius: 12 },
  pressed: { opacity: 0.6 },
});
