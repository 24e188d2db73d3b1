import { memo, useEffect, useEffectEvent, useRef, useState } from 'react';
import { type LayoutRectangle, StyleSheet, type TextStyle, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { type AudioPosition, followAudioPosition } from '@/contexts/AudioPlayerContext';
import { useWordTimings } from '@/hooks/useWordTimings';
import { isLayoutRTL } from '@/platform/direction';
import type { TextPiece } from '@/platform/joinedPieces';
import { TextPieces } from '@/platform/TextPieces';
import type { ContentVerse } from '@/services/contentApi';
import { useSelectedReciter } from '@/stores/quranStore';
import { analyzeTajweed } from '@/utils/analyzeTajweed';
import { stripHtmlTags } from '@/utils/htmlUtils';
import { findWord, getWordWeight } from '@/utils/wordTimings';
import { TajweedText, tajweedPieces } from './TajweedText';
import { useVerseScale, VerseText } from './VerseText';

interface WordHighlightTextProps {
  verse: ContentVerse;
  fontSize: number;
  fontFamily: string;
  textColor: string;
  /** Of the marker that follows the recitation. */
  highlightBgColor: string;
  tajweedEnabled: boolean;
  isLightMode: boolean;
  /** This verse is being recited, and the user wants to follow its words. */
  isLive: boolean;
  isCentered?: boolean;
}

const WORD_SPACE = 0.22;

/** The Arabic of a verse: plain, in the colours of recitation, or word by word with a marker that follows the reciter. */
export const WordHighlightText = memo(function WordHighlightText(props: WordHighlightTextProps) {
  const { verse, fontSize, fontFamily, textColor, tajweedEnabled, isLightMode, isLive, isCentered = false } = props;
  const text = stripHtmlTags(verse.arapca);
  const style: TextStyle = {
    color: textColor,
    fontFamily,
    fontSize,
    ...(isCentered && { textAlign: 'center' }),
  };
  if (isLive) return <LiveWordHighlightText {...props} text={text} style={style} />;
  if (tajweedEnabled && verse.arabic_tajweed) {
    return <TajweedText text={text} tajweedHtml={verse.arabic_tajweed} isLightMode={isLightMode} style={style} />;
  }
  if (tajweedEnabled) return <Words text={text} words={wordsIn(props)} style={style} isCentered={isCentered} />;
  return <VerseText style={style}>{text}</VerseText>;
});

const wordsOf = (text: string) => text.split(' ').filter(Boolean);

/** Each word in its pieces: with the rules that the verse comes marked with, or else with those found in it. */
function wordsIn({ verse, tajweedEnabled, isLightMode }: WordHighlightTextProps): TextPiece<TextStyle>[][] {
  const marked = tajweedEnabled && verse.arabic_tajweed ? tajweedPieces(verse.arabic_tajweed, isLightMode) : [];
  if (marked.length === 0) {
    const words = wordsOf(stripHtmlTags(verse.arapca));
    if (!tajweedEnabled) return words.map((text) => [{ text }]);
    return words.map((word) =>
      analyzeTajweed(word).map(({ text, rule, color }) => ({ text, style: rule === 'none' ? undefined : { color, backgroundColor: `${color}1A` } })),
    );
  }
  const words: TextPiece<TextStyle>[][] = [[]];
  for (const { text, style } of marked) {
    text.split(' ').forEach((part, index) => {
      if (index > 0) words.push([]);
      if (part) words.at(-1)!.push({ text: part, style });
    });
  }
  return words.filter((word) => word.length > 0);
}

interface WordsProps {
  text: string;
  words: readonly TextPiece<TextStyle>[][];
  style: TextStyle;
  isCentered: boolean;
  /** Where the word stands, counted from the row's left and upper edge. */
  onWordLayout?: (index: number, box: LayoutRectangle) => void;
}

const Words = memo(function Words({ text, words, style, isCentered, onWordLayout }: WordsProps) {
  const { fontSize = 0 } = style;
  const columnGap = fontSize * useVerseScale(fontSize) * WORD_SPACE;
  return (
    <View>
      <View
        aria-hidden
        style={[styles.words, isLayoutRTL() ? styles.row : styles.reversedRow, isCentered && styles.centered, { columnGap }]}
      >
        {words.map((word, index) => (
          <View key={index} onLayout={onWordLayout && (({ nativeEvent }) => onWordLayout(index, nativeEvent.layout))}>
            <VerseText style={style}>
              <TextPieces pieces={word} />
            </VerseText>
          </View>
        ))}
      </View>
      {/* For screen readers, which would stop at every word. */}
      <VerseText numberOfLines={1} style={[StyleSheet.absoluteFill, style, styles.unseen]}>
        {text}
      </VerseText>
    </View>
  );
});

function LiveWordHighlightText({ text, style, ...props }: WordHighlightTextProps & { text: string; style: TextStyle }) {
  const { verse, fontSize, isCentered = false, highlightBgColor } = props;
  const scale = useVerseScale(fontSize);
  const [boxes] = useState(() => new Map<number, LayoutRectangle>());
  const [keepBox] = useState(() => (index: number, box: LayoutRectangle) => void boxes.set(index, box));
  return (
    <View style={styles.recited}>
      <Words text={text} words={wordsIn(props)} style={style} isCentered={isCentered} onWordLayout={keepBox} />
      <Marker verse={verse} text={text} boxes={boxes} color={highlightBgColor} fontSize={fontSize * scale} />
    </View>
  );
}

interface MarkerProps {
  verse: ContentVerse;
  text: string;
  boxes: ReadonlyMap<number, LayoutRectangle>;
  color: string;
  fontSize: number;
}

const MARKER_WIDTH = 16;
/** As long as the pause between two positions, so that it glides. */
const GLIDE = { duration: 60, easing: Easing.linear };
const NEXT_LINE = { damping: 25, stiffness: 300, mass: 0.4 };
/** How far below the middle of the line, in font sizes. */
const MARKER_DEPTH = 0.425;

/** Travels under the word that is heard, from its right to its left. Only its place follows the position: nothing is drawn anew. */
function Marker({ verse, text, boxes, color, fontSize }: MarkerProps) {
  const timings = useWordTimings(verse.sure_id, verse.ayet_no, useSelectedReciter());
  const weights = wordsOf(text).map(getWordWeight);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const opacity = useSharedValue(0);
  const isShown = useRef(false);
  const line = useRef(0);

  const follow = useEffectEvent(({ positionMs, durationMs }: AudioPosition) => {
    const place = findWord(timings, weights, positionMs, durationMs);
    const box = place && boxes.get(Math.min(place.wordIndex, weights.length - 1));
    if (place && !box) return;
    if (Boolean(box) !== isShown.current) opacity.value = withTiming(box ? 1 : 0, { duration: box ? 100 : 150 });
    if (box) {
      const left = box.x + box.width * (1 - place.intraProgress) - MARKER_WIDTH / 2;
      const top = box.y + box.height / 2 + fontSize * MARKER_DEPTH;
      x.value = isShown.current ? withTiming(left, GLIDE) : left;
      if (!isShown.current) y.value = top;
      else if (top !== line.current) y.value = withSpring(top, NEXT_LINE);
      line.current = top;
    }
    isShown.current = Boolean(box);
  });
  useEffect(() => followAudioPosition((position) => follow(position)), []);

  const place = useAnimatedStyle(() => ({ opacity: opacity.value, transform: [{ translateX: x.value }, { translateY: y.value }] }));
  return <Animated.View aria-hidden style={[styles.marker, { borderBottomColor: color }, place]} />;
}

const styles = StyleSheet.create({
  words: { flexWrap: 'wrap', alignItems: 'flex-end' },
  row: { flexDirection: 'row' },
  reversedRow: { flexDirection: 'row-reverse' },
  centered: { justifyContent: 'center' },
  unseen: { color: 'transparent', overflow: 'hidden', pointerEvents: 'none' },
  recited: { paddingBottom: 14 },
  marker: {
    position: 'absolute',
    // The left edge, which the phone would swap for the right one in an Arabic layout.
    [isLayoutRTL() ? 'end' : 'start']: 0,
    top: 0,
    pointerEvents: 'none',
    borderStartWidth: MARKER_WIDTH / 2,
    borderEndWidth: MARKER_WIDTH / 2,
    borderBottomWidth: 12,
    borderStartColor: 'transparent',
    borderEndColor: 'transparent',
  },
});
