import { useState } from 'react';
import type { TextProps } from 'react-native';
import { shareForWholeWords } from './brokenWords';
import { ScaledText } from './LimitedText';
import { useScreenSize } from './screenSize';

export interface WholeWordsProps extends Omit<TextProps, 'children'> {
  children: string;
}

/** A text that wraps between its words only. Where a long one has no room in a line, all shrinks: the phone would break it anywhere. */
export function WholeWords(props: WholeWordsProps) {
  // By its `key` another text is fitted anew, from its full size on.
  return <Fitted key={props.children} {...props} />;
}

function Fitted({ maxFontSizeMultiplier, ...props }: WholeWordsProps) {
  const [share, setShare] = useState(1);
  const scale = Math.min(useScreenSize().fontScale, maxFontSizeMultiplier ?? Infinity);
  return (
    <ScaledText
      {...props}
      scale={scale * share}
      onTextLayout={({ nativeEvent: { lines } }) => {
        const next = shareForWholeWords(lines.map(({ text }) => text));
        // `next` comes from the number of letters, and they differ in width: so a little less.
        if (next < 1 && share > LEAST) setShare(Math.max(LEAST, 0.96 * next * share));
      }}
    />
  );
}

const LEAST = 0.5;
