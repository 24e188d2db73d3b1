import { type StyleProp, Text, type TextStyle } from 'react-native';
import { joinPieces, type TextPiece } from './joinedPieces';

export interface TextPiecesProps {
  pieces: readonly TextPiece<StyleProp<TextStyle>>[];
}

/** Stands in a `Text` of which parts have a look of their own: they may begin and end inside an Arabic word. */
export const TextPieces = ({ pieces }: TextPiecesProps) =>
  joinPieces(pieces).map(({ text, style }, index) =>
    style ? (
      <Text key={index} style={style}>
        {text}
      </Text>
    ) : (
      text
    ),
  );
