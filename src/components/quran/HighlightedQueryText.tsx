import { StyleSheet, Text, type TextProps } from 'react-native';
import { TextPieces } from '@/platform/TextPieces';
import { highlightText } from './highlight';

interface HighlightedQueryTextProps extends Omit<TextProps, 'children'> {
  text: string;
  term: string;
  color: string;
}

/** A text in which what was looked for stands out. */
export function HighlightedQueryText({ text, term, color, ...props }: HighlightedQueryTextProps) {
  const match = [styles.match, { color }];
  return (
    <Text {...props}>
      <TextPieces pieces={highlightText(text, term).map((run) => ({ text: run.text, style: run.isMatch && match }))} />
    </Text>
  );
}

const styles = StyleSheet.create({ match: { fontWeight: '600' } });
