import { FONT_UNITS, lettering, outline, type Word } from './lettering.ts';
import { pageSpan, placeOfVerse } from './order.ts';
import { arabic, surahTexts } from './text.ts';

const PAPER = '#FFFDF5';
const INK = '#1A1A1A';
const GOLD = '#8B7500';
const FRAME = '#C9A94E';

// Pages are drawn on a sheet of this size and scaled to the width that is asked for.
const SHEET = { width: 1000, height: 1560 };
const INSET = 18;
const TEXT = { left: 55, top: 50, width: 890, height: 1460 };

// In parts of the font size: the marks above and below the letters need tall lines.
const LINE_HEIGHT = 2.15;
const BASELINE = 0.62;
const NARROWEST_SPACE = 0.22;
const LARGEST_FONT = 100;

const SURAHS_WITHOUT_OPENING = [1, 9];
const END_OF_VERSE = '\u06DD';

type Line = { words: Word[]; colour: string; isFull: boolean };
/** The words of one surah on the page, and what stands above them when it begins here. */
type Part = { above: Line[]; words: Word[][] };

const inArabicDigits = (number: number) =>
  String(number).replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!);

const wordsIn = (text: string) => text.split(' ').map(lettering);

function linesAbove(surah: number): Line[] {
  const title = wordsIn(`سورة ${surahTexts[surah - 1]!.arabic}`);
  const opening = SURAHS_WITHOUT_OPENING.includes(surah) ? [] : [wordsIn(arabic[0]!)];
  return [
    { words: title, colour: GOLD, isFull: false },
    ...opening.map((words) => ({ words, colour: INK, isFull: false })),
  ];
}

function partsOf(page: number): Part[] {
  const parts: Part[] = [];
  const { first, last } = pageSpan(page);
  for (let number = first; number <= last; number++) {
    const { surah, verseInSurah } = placeOfVerse(number);
    if (verseInSurah === 1 || !parts.length) {
      parts.push({ above: verseInSurah === 1 ? linesAbove(surah) : [], words: [] });
    }
    const words = wordsIn(arabic[number - 1]!).map((word) => [word]);
    // A line never begins with the sign that ends a verse.
    words.at(-1)!.push(lettering(END_OF_VERSE + inArabicDigits(verseInSurah)));
    parts.at(-1)!.words.push(...words);
  }
  return parts;
}

const lengthOf = (words: Word[]) =>
  words.reduce((sum, { width }) => sum + width / FONT_UNITS + NARROWEST_SPACE, 0);

/** Cuts words into lines of about the same length. */
function cut(words: Word[][], lineCount: number): Line[] {
  const lines = Array.from({ length: lineCount }, (): Line => {
    return { words: [], colour: INK, isFull: true };
  });
  const all = lengthOf(words.flat());
  let before = 0;
  for (const word of words) {
    const length = lengthOf(word);
    lines[Math.floor(((before + length / 2) / all) * lineCount)]!.words.push(...word);
    before += length;
  }
  return lines;
}

/** Breaks the page into lines so that the letters are as large as they can be. */
function layOut(parts: Part[]): { lines: Line[]; fontSize: number } {
  const lengths = parts.map(({ words }) => lengthOf(words.flat()));
  for (let fontSize = LARGEST_FONT; ; fontSize--) {
    const room = TEXT.width / fontSize;
    const lineCounts = lengths.map((length) => Math.ceil(length / room));
    const lineCount = parts.reduce((sum, { above }, i) => sum + above.length + lineCounts[i]!, 0);
    if (lineCount * fontSize * LINE_HEIGHT > TEXT.height) continue;
    const lines = parts.flatMap(({ above, words }, i) => [...above, ...cut(words, lineCounts[i]!)]);
    if (lines.every(({ words }) => lengthOf(words) - NARROWEST_SPACE <= room)) {
      return { lines, fontSize };
    }
  }
}

function drawLine({ words, colour, isFull }: Line, y: number, fontSize: number): string {
  const scale = fontSize / FONT_UNITS;
  const letters = words.reduce((sum, { width }) => sum + width * scale, 0);
  const gaps = words.length - 1;
  const space = isFull && gaps ? (TEXT.width - letters) / gaps : NARROWEST_SPACE * fontSize;
  let x = TEXT.left + (TEXT.width + letters + gaps * space) / 2;
  const glyphs = words.flatMap((word) => {
    x -= word.width * scale;
    const left = x;
    x -= space;
    return word.glyphs.map((glyph) => {
      const place = `translate(${left + glyph.x * scale} ${y - glyph.y * scale})`;
      return `<path transform="${place} scale(${scale} ${-scale})" d="${outline(glyph.id)}"/>`;
    });
  });
  return `<g fill="${colour}">${glyphs.join('')}</g>`;
}

/** A page of the mushaf as a picture (SVG), drawn from the text. */
export function drawPage(page: number): string {
  const { lines, fontSize } = layOut(partsOf(page));
  const pitch = TEXT.height / lines.length;
  const text = lines.map((line, index) =>
    drawLine(line, TEXT.top + (index + BASELINE) * pitch, fontSize),
  );
  const { width: right, height: bottom } = SHEET;
  const frame = `M${INSET},${INSET}H${right - INSET}V${bottom - INSET}H${INSET}Z`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${right} ${bottom}">
    <rect width="100%" height="100%" fill="${PAPER}"/>
    <path d="${frame}" fill="none" stroke="${FRAME}" stroke-width="4"/>
    ${text.join('')}</svg>`;
}
