import { analyzeTajweed } from './analyzeTajweed';

const rulesOf = (text: string) =>
  analyzeTajweed(text)
    .filter(({ rule }) => rule !== 'none')
    .map(({ text: letters, rule }) => `${letters} ${rule}`);

test.each([
  ['a doubled noon', 'إِنّ', ['نّ ghunnah']],
  ['a vowel before the doubling', 'نَّ', []],
  ['ba without a vowel', 'أَبْت', ['بْ qalqalah']],
  ['noon before ta', 'أَنْت', ['نْ ikhfa']],
  ['noon before hamza', 'نْء', ['نْ izhar']],
  ['noon before ba', 'مِنْب', ['نْ iqlab']],
  ['noon before lam', 'مِنْل', ['نْ idgham']],
  ['noon at the end', 'مِنْ', []],
  ['tanween before a letter, and before alif', 'بٌم بًا', ['بٌ idgham']],
  ['a long letter at the end, and before lam', 'فِي قَال', ['ي madd']],
])('%s', (_, text, rules) => {
  expect(rulesOf(text)).toEqual(rules);
  expect(analyzeTajweed(text).map((segment) => segment.text).join('')).toBe(text);
});
