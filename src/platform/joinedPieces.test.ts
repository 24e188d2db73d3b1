import { parseTajweedHtml } from '@/utils/htmlUtils';
import { loadVerses, openFace } from './doubles/shaper';
import { joinPieces } from './joinedPieces';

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

describe('no colour changes the letters of a word', () => {
  /** All words of the Quran, cut where their colour changes. */
  let words: Set<string>;
  beforeAll(async () => {
    const { marked } = await loadVerses();
    words = new Set(
      marked.flatMap((verse) => {
        const pieces = parseTajweedHtml(verse).map(({ text, className }) => ({ text, style: className }));
        return joinPieces(pieces).map(({ text }) => text).join('|').split(' ');
      }),
    );
  });

  /** Font features that adorn certain letters when they meet. They are off here: a cut between such letters may undo that. */
  const ORNAMENTS = ['calt', 'liga', 'rlig'];

  it.each<[string, string[]]>([
    ['noto-naskh-arabic/500Medium/NotoNaskhArabic_500Medium', []],
    ['noto-sans-arabic/400Regular/NotoSansArabic_400Regular', []],
    ['amiri/400Regular/Amiri_400Regular', ORNAMENTS],
    ['scheherazade-new/400Regular/ScheherazadeNew_400Regular', ORNAMENTS],
  ])('%s', async (file, ornaments) => {
    const draw = await openFace(file, ornaments);
    const lettersOf = (pieces: string[]) => pieces.flatMap((piece) => draw(piece).map(({ id }) => id).reverse()).join(' ');
    const torn = [...words].filter((word) => {
      const pieces = word.split('|');
      return lettersOf(pieces) !== lettersOf([pieces.join('').replaceAll('\u200D', '')]);
    });
    expect(words.size).toBeGreaterThan(20_000);
    expect(torn).toEqual([]);
  });
});
