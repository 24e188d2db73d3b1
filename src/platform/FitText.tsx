import { Text, type TextProps } from 'react-native';

/** A single line that shrinks to its room, but no further than to `minimumFontScale` of its size. */
export function FitText(props: TextProps & { minimumFontScale: number }) {
  return <Text numberOfLines={1} adjustsFontSizeToFit {...props} />;
}
