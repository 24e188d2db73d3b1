import { StyleSheet, Text, type TextProps } from 'react-native';
import { highlightText } from './highlight';

interface HighlightedTextProps extends Omit<TextProps, 'children'> {
  text: string;
  term: string;
  color: string;
}

/** A text in which what was looked for stands out. */
export function HighlightedText({ text, term, color, ...props }: HighlightedTextProps) {
  return (
    <Text {...props}>
      {highlightText(text, term).map((run, index) =>
        run.isMatch ? (
          <Text key={index} style={[styles.match, { color }]}>
            {run.text}
          </Text>
        ) : (
          run.text
        ),
      )}
    </Text>
  );
}

const styles = StyleSheet.create({ match: { fontWeight: '600' } });
