import { fireEvent, render, screen } from '@testing-library/react-native';
import { shareForWholeWords } from './brokenWords';
import { WholeWords } from './WholeWords';

it.each([
  ['between words', ['Zeitpunkt ', 'des Gebets'], 1],
  ['after a hyphen', ['Gebets-', 'Erinnerung'], 1],
  ['inside a word', ['Berechnungsme', 'thode'], 13 / 18],
  ['inside an Arabic word', ['المستج', 'دات'], 6 / 9],
  ['inside the longest of several', ['Angelegen', 'heiten ', 'Vermessungsb', 'ehörde'], 9 / 15],
])('lines that end %s', (_, lines, share) => {
  expect(shareForWholeWords(lines)).toBeCloseTo(share);
});

const layOut = (...lines: string[]) =>
  fireEvent(screen.getByText('Lesezeichen'), 'textLayout', { nativeEvent: { lines: lines.map((text) => ({ text })) } });
const sizeOf = () => screen.getByText('Lesezeichen').props.style.flat(3).findLast((style: { fontSize?: number }) => style?.fontSize).fontSize;

it('a word without room in its line shrinks until it has, and no further', async () => {
  await render(
    <WholeWords maxFontSizeMultiplier={1.2} style={{ fontSize: 10 }}>
      Lesezeichen
    </WholeWords>,
  );
  expect(sizeOf()).toBe(12);
  await layOut('Lesezeich', 'en');
  const smaller = sizeOf();
  expect(smaller).toBeLessThan(10);
  expect(smaller).toBeGreaterThan(9);
  await layOut('Lesezeichen');
  expect(sizeOf()).toBe(smaller);
});
