import { readFileSync } from 'node:fs';
import { Blob, Buffer as Text, Direction, Face, Font, shape } from 'harfbuzzjs';
import { remembered } from '../remembered.ts';

const FONT_FILE = '@expo-google-fonts/amiri-quran/400Regular/AmiriQuran_400Regular.ttf';

const fontFile = new Uint8Array(readFileSync(new URL(import.meta.resolve(FONT_FILE))));
const face = new Face(new Blob(fontFile.buffer));
const font = new Font(face);

type Glyph = { id: number; x: number; y: number };
export type Word = { glyphs: Glyph[]; width: number };

/** Glyphs and words are measured in the font's own units: so many make up its size. */
export const FONT_UNITS = face.upem;

/** Signs that tell where to pause. The font has them all at one height, just below the line before. */
const PAUSES = new Set([...'\u06D6\u06D7\u06D8\u06D9\u06DA\u06DB\u06DC'].map((sign) => font.glyph(sign.codePointAt(0)!)));
const ABOVE_LETTERS = 0.02 * FONT_UNITS;
/** No pause sign sinks below this, however low the letter under it is. */
const LOWEST = 0.65 * FONT_UNITS;

function boxOf({ id, x, y }: Glyph) {
  const { xBearing, yBearing, width, height } = font.glyphExtents(id)!;
  return { left: x + xBearing, right: x + xBearing + width, top: y + yBearing, bottom: y + yBearing + height };
}

/** Lets each pause sign down to what stands under it. */
function settlePauses(glyphs: Glyph[]): void {
  for (const sign of glyphs.filter(({ id }) => PAUSES.has(id))) {
    const { left, right, bottom } = boxOf(sign);
    const below = glyphs.filter((glyph) => glyph !== sign).map(boxOf).filter((box) => box.left < right && box.right > left);
    const height = Math.max(LOWEST, ...below.map(({ top }) => top + ABOVE_LETTERS));
    sign.y -= Math.max(0, bottom - height);
  }
}

/**
 * Joins the letters of a word and sets its marks. The library that draws can do it, too, but lays
 * some letters over each other.
 */
export const lettering = remembered((word: string): Word => {
  const text = new Text();
  text.addText(word);
  text.guessSegmentProperties();
  // Numbers run from left to right in Arabic, too.
  if (/[٠-٩]$/.test(word)) text.setDirection(Direction.LTR);
  shape(font, text);
  const ids = text.getGlyphInfos().map(({ codepoint }) => codepoint);
  let width = 0;
  const glyphs = text.getGlyphPositions().map(({ xAdvance, xOffset, yOffset }, index) => {
    const glyph = { id: ids[index]!, x: width + xOffset, y: yOffset };
    width += xAdvance;
    return glyph;
  });
  settlePauses(glyphs);
  return { glyphs, width };
});

/** The outline of a glyph as an SVG path, upwards from the line it stands on. */
export const outline = remembered((glyph: number) => font.glyphToPath(glyph));
