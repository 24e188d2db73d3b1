import { StyleSheet, Text, View, type TextStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { FitText } from '@/platform/FitText';
import { inQuotes, uprightIfJoined } from '@/utils/lettering';
import { accentOf, capitals, scaledFont, showsTranslationOnly, sizeFor } from './cardRules';
import type { ShareImageContent } from './types';

interface LayoutProps {
  content: ShareImageContent;
}

export function VerseShareLayout({ content }: LayoutProps) {
  const { t } = useTranslation();
  const { arabic, translation, reference } = content;
  if (translation && showsTranslationOnly(content)) {
    return (
      <>
        <CardText lines={23} minimumScale={0.9} room={460} style={[styles.meaningAlone, scaledFont(translation.length, [20, 17, 15, 13])]}>
          {inQuotes(translation, t.language)}
        </CardText>
        <Reference style={styles.apart}>{reference}</Reference>
      </>
    );
  }
  return (
    <>
      <CardText lines={4} minimumScale={0.65} room={translation ? undefined : 430} style={[styles.arabic, styles.verse]}>
        {arabic}
      </CardText>
      <Divider />
      <CardText lines={3} minimumScale={0.75} room={220} style={styles.translation}>
        {translation && inQuotes(translation, t.language)}
      </CardText>
      <Reference>{reference}</Reference>
    </>
  );
}

export function HadithShareLayout({ content: { arabic = '', narrator, reference } }: LayoutProps) {
  const { t } = useTranslation();
  return (
    <>
      <CardText lines={10} minimumScale={1} room={420} style={[styles.hadith, scaledFont(arabic.length, [16, 14, 13, 12])]}>
        {inQuotes(arabic, t.language)}
      </CardText>
      <Divider />
      <CardText lines={1} style={styles.narrator}>
        {narrator}
      </CardText>
      <Reference>{reference}</Reference>
    </>
  );
}

export function EsmaShareLayout({ content: { arabic, esmaLatin, esmaMeaning, esmaIndex } }: LayoutProps) {
  const { t } = useTranslation();
  return (
    <>
      <CardText lines={2} style={[styles.arabic, styles.name]}>
        {arabic}
      </CardText>
      <CardText lines={1} style={styles.latin}>
        {esmaLatin}
      </CardText>
      <Divider />
      <CardText lines={3} minimumScale={0.8} room={200} style={styles.translation}>
        {esmaMeaning && inQuotes(esmaMeaning, t.language)}
      </CardText>
      <CardText lines={1} style={styles.index}>
        {esmaIndex && t.digits(esmaIndex)}
      </CardText>
    </>
  );
}

export function DuaShareLayout({ content: { arabic, translation } }: LayoutProps) {
  const { t } = useTranslation();
  return (
    <>
      <CardText lines={6} minimumScale={0.65} room={translation ? 290 : 460} style={[styles.arabic, styles.dua]}>
        {arabic}
      </CardText>
      {translation ? <Divider /> : null}
      <CardText lines={4} minimumScale={0.75} room={170} style={styles.translation}>
        {translation && inQuotes(translation, t.language)}
      </CardText>
    </>
  );
}

export function HolyDayShareLayout({ content }: LayoutProps) {
  const { holyDayTitle = '', holyDaySubtitle, holyDayMessage = '', holyDayVerse } = content;
  return (
    <>
      <CardText lines={3} minimumScale={0.7} style={[styles.title, sizeFor(holyDayTitle.length, [32, 28, 24], [18, 28], 1.2)]}>
        {holyDayTitle}
      </CardText>
      <CardText lines={1} style={[styles.subtitle, { color: accentOf(content) }]}>
        {holyDaySubtitle && capitals(holyDaySubtitle)}
      </CardText>
      <Divider />
      <CardText lines={6} minimumScale={0.75} room={220} style={[styles.message, sizeFor(holyDayMessage.length, [16, 15, 14], [110, 170])]}>
        {holyDayMessage}
      </CardText>
      <CardText lines={3} minimumScale={0.8} room={120} style={styles.saying}>
        {holyDayVerse}
      </CardText>
    </>
  );
}

interface CardTextProps {
  children: string | undefined;
  style: (TextStyle | TextStyle[])[] | TextStyle;
  /** What goes beyond is cut. */
  lines?: number;
  /** How far the text may shrink before it is cut. */
  minimumScale?: number;
  /** The height that is left for a text which is longer still: what somebody sends should arrive whole. */
  room?: number;
}

function CardText({ children, lines, minimumScale, room, style }: CardTextProps) {
  if (!children) return null;
  const props = { allowFontScaling: false, numberOfLines: lines, style: [styles.centred, style, children.length > LONGEST_SPACED && styles.unspaced, uprightIfJoined(children)], children };
  return minimumScale ? <FitText {...props} minimumFontScale={minimumScale} room={room} /> : <Text {...props} />;
}

function Reference({ children, style }: { children: string | undefined; style?: TextStyle }) {
  return (
    <CardText lines={1} style={style ? [styles.reference, style] : styles.reference}>
      {children && `— ${children}`}
    </CardText>
  );
}

/** Spaced letters are drawn one by one: a long text takes a second longer. */
const LONGEST_SPACED = 60;

/** A full line's last letter leans out of its own width, where a browser would cut it off. */
const SLANTED = { fontStyle: 'italic', paddingHorizontal: 3 } as const;

const Divider = () => <View style={styles.divider} />;

const white = (alpha: number) => `rgba(255, 255, 255, ${alpha})`;
const shadow = (alpha: number, radius: number, height = 1): TextStyle => ({
  textShadowColor: `rgba(0, 0, 0, ${alpha})`,
  textShadowOffset: { width: 0, height },
  textShadowRadius: radius,
});

const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  unspaced: { letterSpacing: 0 },
  divider: { alignSelf: 'center', width: 32, height: 1, marginVertical: 18, backgroundColor: white(0.25) },
  arabic: {
    color: '#FFFFFF',
    fontFamily: 'RedovIvuraVivu',
    writingDirection: 'rtl',
    // Marks above and below the letters hang out of the first and last line. Together less than half of the smallest
    // line: a browser's `FitText` counts the lines by the height.
    paddingTop: 8,
    marginTop: -8,
    paddingBottom: 3,
    marginBottom: -3,
    ...shadow(0.4, 3),
  },
  verse: { fontSize: 26, lineHeight: 46 },
  dua: { fontSize: 22, lineHeight: 38 },
  name: { fontSize: 46, lineHeight: 72 },
  meaningAlone: { ...SLANTED, color: white(0.9), fontWeight: '300', letterSpacing: -0.2, ...shadow(0.4, 4) },
  translation: {
    ...SLANTED,
    color: white(0.82),
    fontSize: 15,
    lineHeight: 24,
    letterSpacing: -0.15,
    marginBottom: 12,
    ...shadow(0.35, 4),
  },
  reference: { color: white(0.7), fontSize: 12, letterSpacing: 0.3, ...shadow(0.3, 2) },
  apart: { marginTop: 18 },
  hadith: { ...SLANTED, color: white(0.92), fontWeight: '200', letterSpacing: -0.2, ...shadow(0.4, 3) },
  narrator: { color: white(0.75), fontSize: 13, fontWeight: '500', marginTop: 14, marginBottom: 2, ...shadow(0.35, 3) },
  latin: { color: white(0.75), fontSize: 22, fontWeight: '300', letterSpacing: 1.5, marginTop: 4, ...shadow(0.3, 4) },
  index: { color: white(0.6), fontSize: 12, fontVariant: ['tabular-nums'], letterSpacing: 0.5, marginTop: 8 },
  title: { color: '#FFFFFF', fontWeight: '700', letterSpacing: -0.6, marginBottom: 14, ...shadow(0.5, 6, 2) },
  subtitle: { fontSize: 12, fontWeight: '600', letterSpacing: 2, ...shadow(0.4, 3) },
  message: { color: white(0.88), fontWeight: '400', letterSpacing: -0.1, marginBottom: 14, ...shadow(0.45, 4) },
  saying: {
    color: white(0.75),
    fontSize: 13,
    lineHeight: 20,
    fontStyle: 'italic',
    fontWeight: '300',
    letterSpacing: -0.1,
    paddingHorizontal: 8,
    ...shadow(0.4, 3),
  },
});
