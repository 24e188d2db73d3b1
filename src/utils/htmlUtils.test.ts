import { containsHtmlTags, parseTajweedHtml, stripHtmlTags } from './htmlUtils';

it.each([
  ['  <b>ab</b> cd ', 'ab cd', true],
  ['x<br/>y', 'xy', true],
  ['a < b', 'a < b', false],
  ['ab</span>', 'ab', false],
  [undefined, '', false],
  [7 as never, '', false],
])('takes the markup out of %s', (html, text, hasTags) => {
  expect([stripHtmlTags(html), containsHtmlTags(html)]).toEqual([text, hasTags]);
});

it.each([
  ['the marks of a verse', ' ab<tajweed class=ghunnah>cd</tajweed>ef ', [['ab'], ['cd', 'ghunnah'], ['ef']]],
  ['spaces between words', 'a <span class="tajweed-ikhfa">b </span> <span class=\' iqlab \'>c</span> ', [['a '], ['b ', 'ikhfa'], [' '], ['c', 'iqlab']]],
  ['nested and empty marks', '<span class=a></span><span class=a>x<span class=b>y</span>z</span>', [['xy', 'a'], ['z']]],
  ['a text without marks', '<b>x</b> y ', [['x y']]],
  ['nothing to show', ' <b> </b>', []],
])('cuts %s into runs', (_, html, runs) => {
  expect(parseTajweedHtml(html).map(({ text, className }) => (className ? [text, className] : [text]))).toEqual(runs);
});
