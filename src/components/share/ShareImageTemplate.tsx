import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import appIcon from '@/../assets/icon.png';
import { uprightIfJoined } from '@/utils/lettering';
import { accentOf, badgeOf, hexToRgba, SHARE_FALLBACK_GRADIENT } from './cardRules';
import { TEMPLATE_HEIGHT, TEMPLATE_WIDTH } from './constants';
import { DuaShareLayout, EsmaShareLayout, HadithShareLayout, HolyDayShareLayout, VerseShareLayout } from './layouts';
import type { ShareImageContent } from './types';

interface ShareImageTemplateProps {
  content: ShareImageContent;
  /** The address of a photo on the device; without one the card is green. */
  photoUri?: string;
  /** The copy that becomes the picture. */
  isCapture?: boolean;
  /** The photo has been drawn, or can't be. */
  onPhotoSettled?: () => void;
}

const layouts = {
  verse: VerseShareLayout,
  hadith: HadithShareLayout,
  esma: EsmaShareLayout,
  dua: DuaShareLayout,
  holyDay: HolyDayShareLayout,
};

/** The picture that is shared: the same on every phone, whatever its text size, theme and direction. */
export function ShareImageTemplate({ content, photoUri, isCapture = false, onPhotoSettled }: ShareImageTemplateProps) {
  const [brokenPhoto, setBrokenPhoto] = useState<string>();
  const Layout = layouts[content.type];
  return (
    <View style={[styles.frame, isCapture && styles.square]}>
      {photoUri && photoUri !== brokenPhoto ? (
        <Image
          source={{ uri: photoUri }}
          resizeMode="cover"
          fadeDuration={0}
          onLoad={onPhotoSettled}
          onError={() => {
            setBrokenPhoto(photoUri);
            onPhotoSettled?.();
          }}
          style={styles.layer}
        />
      ) : (
        <LinearGradient colors={SHARE_FALLBACK_GRADIENT} start={{ x: 0, y: 0 }} end={{ x: 0.3, y: 1 }} style={styles.layer} />
      )}
      <LinearGradient colors={SHADE} locations={[0, 0.2, 0.4, 0.6, 0.8, 1]} style={styles.layer} />
      <View style={styles.column}>
        <ShareTypeBadge content={content} />
        <View style={styles.middle}>
          <Layout content={content} />
        </View>
        <ShareAppMark />
      </View>
      <ShareAccentBar accent={accentOf(content)} />
    </View>
  );
}

export default ShareImageTemplate;

const black = (alpha: number) => `rgba(0, 0, 0, ${alpha})`;
const SHADE = [black(0.18), black(0.5), black(0.58), black(0.58), black(0.5), black(0.22)] as const;

function ShareTypeBadge({ content }: { content: ShareImageContent }) {
  const text = badgeOf(content);
  return (
    <View style={[styles.badge, { backgroundColor: hexToRgba(accentOf(content), 0.72) }]}>
      <Text allowFontScaling={false} numberOfLines={1} style={[styles.badgeText, uprightIfJoined(text)]}>
        {text}
      </Text>
    </View>
  );
}

function ShareAppMark() {
  return <Image source={appIcon} resizeMode="contain" fadeDuration={0} style={styles.appMark} />;
}

function ShareAccentBar({ accent }: { accent: string }) {
  const shades = [0, 0.6, 0.75, 0.6, 0] as const;
  return (
    <LinearGradient
      colors={shades.map((alpha) => hexToRgba(accent, alpha)) as [string, string, ...string[]]}
      locations={[0.1, 0.3, 0.5, 0.7, 0.9]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.bar}
    />
  );
}

const styles = StyleSheet.create({
  frame: { width: TEMPLATE_WIDTH, height: TEMPLATE_HEIGHT, borderRadius: 20, overflow: 'hidden', direction: 'ltr' },
  square: { borderRadius: 0 },
  layer: { position: 'absolute', top: 0, left: 0, width: TEMPLATE_WIDTH, height: TEMPLATE_HEIGHT },
  bar: { position: 'absolute', top: 0, left: 0, right: 0, height: 3 },
  column: { flex: 1, alignItems: 'center', paddingTop: 44, paddingBottom: 36, paddingHorizontal: 32 },
  middle: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', overflow: 'hidden' },
  badge: { borderRadius: 999, paddingHorizontal: 14, paddingVertical: 4 },
  badgeText: { color: 'rgba(255, 255, 255, 0.95)', fontSize: 9, fontWeight: '600', letterSpacing: 2.5, textAlign: 'center' },
  appMark: { width: 28, height: 28, borderRadius: 6, opacity: 0.85 },
});
