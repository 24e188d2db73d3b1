import { Text, type TextProps } from 'react-native';

/**
 * A single line that shrinks to its room, but no further than to `minimumFontScale` of its size: in the browser, that is.
 * Android knows no such limit and makes it as small as it takes.
 */
export function FitText(props: TextProps & { minimumFontScale: number }) {
  return <Text numberOfLines={1} adjustsFontSizeToFit {...props} />;
}
