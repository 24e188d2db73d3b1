import { Text } from 'react-native';
import type { TextPiecesProps } from './TextPieces';

/** Browsers join letters whatever they look like. */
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
