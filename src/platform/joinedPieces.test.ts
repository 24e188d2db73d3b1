import { readFileSync } from 'node:fs';
import { constants, Script } from 'node:vm';
import type * as Shaper from 'harfbuzzjs';
import { parseTajweedHtml } from '@/utils/htmlUtils';
import { joinPieces } from './joinedPieces';

/** Past the test's own loader, which can't read these modules. */
const load = (module: string) =>
  new Script(`import(${JSON.stringify(module)})`, { importModuleDynamically: constants.USE_MAIN_CONTEXT_DEFAULT_LOADER }).runInThisContext();

const toPieces = (text: string) => text.split('|').map((part, index) => ({ text: part, style: index % 2 ? 'marked' : undefined }));
const written = (pieces: readonly { text: string }[]) => pieces.map(({ text }) => text.replaceAll('\u200D', '+')).join('|');

it.each([
  ['between letters that join', 'ال|رحم|ن', 'ال+|+رحم+|+ن'],
  ['with signs on them', 'رَحْ|مَة|', 'رَحْ+|+مَة'],
  ['not after a letter that joins nothing', 'دا|ر ال|سلام', 'دا|ر ال+|+سلام'],
  ['nor at the end of a word, or in other letters', 'باب |الرحمن| Rah|man', 'باب |الرحمن| Rah|man'],
  ['Persian, with its unjoined syllables', 'می\u200C|گوی|ند', 'می\u200C|گوی+|+ند'],
  ['Urdu', 'مہ|رب|ان بڑ|ے', 'مہ+|+رب+|+ان بڑ|ے'],
  ['lam and alef are one sign', 'إِلَ|آ| سَلً|ا|', 'إِ|لَآ| سَ+|+لًا'],
  ['a sign stays on its letter', 'م|ن\u0651|\u064Eا', 'م+|+ن\u0651\u064E+|+ا'],
  ['a heh on its own stays with the letter before', 'عَبْدَ|هُۥ|', 'عَبْدَهُ|ۥ'],
])('%s: %s', (_, text, joined) => {
  expect(written(joinPieces(toPieces(text)))).toBe(joined);
});

describe('drawn with the library that Android draws with, no colour changes the letters of a word', () => {
  let shaper: typeof Shaper;
  /** All words of the Quran, cut where their colour changes. */
  let words: Set<string>;
  beforeAll(async () => {
    shaper = await load('harfbuzzjs');
    const { arabic } = await load(`${process.cwd()}/backend/src/quran/text.ts`);
    const { tajweed } = await load(`${process.cwd()}/backend/src/quran/tajweed.ts`);
    words = new Set(
      arabic.flatMap((verse: string) => {
        const pieces = parseTajweedHtml(tajweed(verse)).map(({ text, className }) => ({ text, style: className }));
        return joinPieces(pieces).map(({ text }) => text).join('|').split(' ');
      }),
    );
  });

  /** Here some letters look otherwise beside some others. With a cut between them they needn't. */
  const ORNAMENTS = ['calt', 'liga', 'rlig'];

  it.each<[string, string[]]>([
    ['noto-naskh-arabic/500Medium/NotoNaskhArabic_500Medium', []],
    ['noto-sans-arabic/400Regular/NotoSansArabic_400Regular', []],
    ['amiri/400Regular/Amiri_400Regular', ORNAMENTS],
    ['scheherazade-new/400Regular/ScheherazadeNew_400Regular', ORNAMENTS],
  ])('%s', (file, ornaments) => {
    const { Blob, Buffer, Direction, Face, Feature, Font, shape } = shaper;
    const font = new Font(new Face(new Blob(readFileSync(require.resolve(`@expo-google-fonts/${file}.ttf`)))));
    const features = ornaments.map((name) => new Feature(name, 0));
    const space = font.glyph(0x20);
    const drawn = new Map<string, string>();
    const draw = (piece: string) => {
      let letters = drawn.get(piece);
      if (letters === undefined) {
        const text = new Buffer();
        text.addText(piece);
        text.setScript('Arab');
        text.setDirection(Direction.RTL);
        shape(font, text, features);
        letters = text.getGlyphInfos().flatMap(({ codepoint }) => (codepoint === space ? [] : [codepoint])).reverse().join(' ');
        drawn.set(piece, letters);
      }
      return letters;
    };
    const torn = [...words].filter((word) => {
      const pieces = word.split('|').filter(Boolean);
      return pieces.map(draw).filter(Boolean).join(' ') !== draw(pieces.join('').replaceAll('\u200D', ''));
    });
    expect(words.size).toBeGreaterThan(20_000);
    expect(torn).toEqual([]);
  });
});
