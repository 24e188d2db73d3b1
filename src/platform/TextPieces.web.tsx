import { Text } from 'react-native';
import type { TextPiecesProps } from './TextPieces';

/** Browsers join Arabic letters of different looks, so the pieces stay as they are. */
export const TextPieces = ({ pieces }: TextPiecesProps) =>
  pieces.map(({ text, style }, index) =>
    style ? (
      <Text key={index} style={style}>
        {text}
      </Text>
    ) : (
      text
    ),
  );
