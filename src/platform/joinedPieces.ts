/** A part of a text, perhaps with a look of its own. */
export interface TextPiece<Style = unknown> {
  text: string;
  style?: Style;
}

const JOINER = '\u200D';

// The letters of Arabic, Persian and Urdu that join the one before them, and those that don't join the next one.
const JOINS_BACK = '\u0620\u0622-\u064A\u066E\u066F\u0671-\u0673\u0675-\u06D3\u06D5\u06EE\u06EF\u06FA-\u06FC\u06FF';
const JOINS_ONLY_BACK = '\u0622-\u0625\u0627\u0629\u062F-\u0632\u0648\u0671-\u0673\u0675-\u0677\u0688-\u0699\u06C0\u06C3-\u06CB\u06CD\u06CF\u06D2\u06D3\u06D5\u06EE\u06EF';
const JOINED_START = new RegExp(`^[${JOINS_BACK}]`);
const JOINED_END = new RegExp(`(?![${JOINS_ONLY_BACK}])[${JOINS_BACK}]\\p{M}*$`, 'u');

const SIGNS = /^\p{M}+/u;
const LAM = /ل\p{M}*$/u;
const ALEF = /^[اأإآٱ]\p{M}*/u;
/** A heh that joins neither side. With no letter before it, as at the start of a piece, it is drawn as if it began a word. */
const LONE_HEH = new RegExp(`^ه\\p{M}*(?![${JOINS_BACK}\\p{M}])`, 'u');
const UNJOINED_END = new RegExp(`[\u0621${JOINS_ONLY_BACK}]\\p{M}*$`, 'u');

/** What can't be drawn without the letter before it goes over to that letter's piece. */
function withWholeLetters<Piece extends TextPiece>(pieces: readonly Piece[]): Piece[] {
  const whole: Piece[] = [];
  for (const piece of pieces) {
    const last = whole.at(-1);
    if (!last) {
      whole.push({ ...piece });
      continue;
    }
    let { text } = piece;
    const giveBack = (part: RegExp) => {
      const [start = ''] = part.exec(text) ?? [];
      last.text += start;
      text = text.slice(start.length);
    };
    giveBack(SIGNS);
    if (UNJOINED_END.test(last.text)) giveBack(LONE_HEH);
    const [lam] = (ALEF.test(text) && LAM.exec(last.text)) || [];
    // Lam and alef are drawn as one sign, which takes the style of the one that has any.
    if (lam && last.style) giveBack(ALEF);
    else if (lam) {
      last.text = last.text.slice(0, -lam.length);
      text = lam + text;
      if (!last.text) whole.pop();
    }
    if (text && piece.style === last.style && last.text) last.text += text;
    else if (text) whole.push({ ...piece, text });
  }
  return whole;
}

/**
 * Android joins Arabic letters only as far as they look alike: where a piece of another colour begins inside a word,
 * both would end as if the word did. An unseen joiner on either side of the cut keeps them as they are.
 */
export function joinPieces<Piece extends TextPiece>(pieces: readonly Piece[]): Piece[] {
  const whole = withWholeLetters(pieces);
  const isJoined = (before?: Piece, after?: Piece) => Boolean(before && after && JOINED_END.test(before.text) && JOINED_START.test(after.text));
  return whole.map((piece, index) => ({
    ...piece,
    text: (isJoined(whole[index - 1], piece) ? JOINER : '') + piece.text + (isJoined(piece, whole[index + 1]) ? JOINER : ''),
  }));
}
