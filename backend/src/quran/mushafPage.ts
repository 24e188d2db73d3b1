import { FONT_UNITS, lettering, outline, type Word } from './lettering.ts';
import { placeOfVerse, surahSpan } from './order.ts';
import { printedLines, type PrintedLine, type PrintedWord } from './printedPages.ts';
import { arabic, surahTexts } from './text.ts';

const PAPER = '#FFFDF5';
const INK = '#1A1A1A';
const GOLD = '#8B7500';
const FRAME = '#C9A94E';

// Pages are drawn on a sheet of this size and scaled to the width that is asked for.
const SHEET = { width: 1000, height: 1560 };
const INSET = 14;
const TEXT = { width: 890, height: 1490 };

const LINES = 15;
const PITCH = TEXT.height / LINES;
const FONT_SIZE = 42;
/** In parts of a line's height. */
const BASELINE = 0.65;
/** The first two pages have eight lines, in larger letters. */
const LARGE = 1.3;

// In parts of the font size.
const SPACE = 0.2;
const WIDEST_SPACE = 2.6;
const WIDEST_SPACE_AT_END = 1.1;
/** In print the letters themselves are drawn wider or narrower until the line is full. */
const WIDEST_LETTERS = 1.28;

const END_OF_VERSE = '\u06DD';
const QUARTER = '\u06DE';
const PROSTRATION = '\u06E9';

type Line = { words: Word[]; colour: string; isTitle?: boolean; endsSurah?: boolean };
type Place = { top: number; width: number; isFull: boolean };

const inArabicDigits = (number: number) =>
  String(number).replace(/\d/g, (digit) => '٠١٢٣٤٥٦٧٨٩'[Number(digit)]!);

const wordsIn = (text: string) => text.split(' ').map(lettering);

/** A word with the signs that print has beside it. Where a quarter begins with a surah, the title is sign enough. */
function printed({ verse, arabic: word, beginsVerse }: PrintedWord): string[] {
  const { verseInSurah, quarter, isProstration } = placeOfVerse(verse);
  if (!word) return [...(isProstration ? [PROSTRATION] : []), END_OF_VERSE + inArabicDigits(verseInSurah)];
  const beginsQuarter = beginsVerse && verseInSurah > 1 && quarter !== placeOfVerse(verse - 1).quarter;
  return beginsQuarter ? [QUARTER, word] : [word];
}

function toLine(line: PrintedLine): Line {
  if ('title' in line) {
    return { words: wordsIn(`سورة ${surahTexts[line.title - 1]!.arabic}`), colour: GOLD, isTitle: true };
  }
  if ('opening' in line) return { words: wordsIn(arabic[0]!), colour: INK };
  const words = line.words.flatMap(printed).map(lettering);
  const { verse, arabic: isWord } = line.words.at(-1)!;
  return { words, colour: INK, endsSurah: !isWord && verse === surahSpan(placeOfVerse(verse).surah).last };
}

/** Draws a line around the middle of the sheet, where x is 0. */
function drawLine({ words, colour, isTitle, endsSurah }: Line, { top, width, isFull }: Place): string {
  const size = FONT_SIZE / FONT_UNITS;
  const gaps = words.length - 1;
  const letters = words.reduce((sum, word) => sum + word.width * size, 0);
  const stretch = Math.min(width / (letters + gaps * SPACE * FONT_SIZE), isFull ? WIDEST_LETTERS : 1);
  const widest = gaps ? (width - letters * stretch) / gaps : 0;
  // Words that are far too short for their line stand in its middle.
  const isFilled = isFull && widest <= (endsSurah ? WIDEST_SPACE_AT_END : WIDEST_SPACE) * FONT_SIZE;
  const space = isFilled ? widest : SPACE * FONT_SIZE * stretch;

  const y = top + BASELINE * PITCH;
  let x = (letters * stretch + gaps * space) / 2;
  const glyphs = words.flatMap((word) => {
    x -= word.width * size * stretch;
    const left = x;
    x -= space;
    return word.glyphs.map((glyph) => {
      const place = `translate(${left + glyph.x * size * stretch} ${y - glyph.y * size})`;
      return `<path transform="${place} scale(${size * stretch} ${-size})" d="${outline(glyph.id)}"/>`;
    });
  });
  if (isTitle) {
    const box = `x="${-width / 2}" y="${top + 0.06 * PITCH}" width="${width}" height="${0.88 * PITCH}" rx="10"`;
    glyphs.push(`<rect ${box} fill="none" stroke="${FRAME}" stroke-width="3"/>`);
  }
  return `<g fill="${colour}">${glyphs.join('')}</g>`;
}

/** A page of the mushaf as a picture (SVG): our letters, but each word in the line where print has it. */
export function drawPage(page: number): string {
  const lines = printedLines(page).map(toLine);
  const isFull = lines.length === LINES;
  const scale = isFull ? 1 : LARGE;
  const text = lines.map((line, index) =>
    drawLine(line, {
      top: (index - lines.length / 2) * PITCH,
      width: TEXT.width / scale,
      isFull: isFull && !line.isTitle,
    }),
  );
  const { width: right, height: bottom } = SHEET;
  const frame = `M${INSET},${INSET}H${right - INSET}V${bottom - INSET}H${INSET}Z`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${right} ${bottom}">
    <rect width="100%" height="100%" fill="${PAPER}"/>
    <path d="${frame}" fill="none" stroke="${FRAME}" stroke-width="4"/>
    <g transform="translate(${right / 2} ${bottom / 2}) scale(${scale})">${text.join('')}</g></svg>`;
}
