import type { LanguageCode } from './languages';
import { keepMarksAtWords } from './lineEnds';
import { formatNumber } from './numbers';
import { readFromRight } from './readingOrder';
import { createTranslate, type Translate } from './translate';

const german = { common: { daysLater: 'in {{count}} Tagen' }, duaCategories: { yemek: 'Essen' } };
const english = {
  common: { daysLater: 'in {{count}} days', ok: 'OK' },
  duaCategories: { yemek: 'Meal', 'sabah-aksam': 'Morning' },
  calendarScreen: { weekDays: ['SUN', 'MON'] },
};
const t: Translate = createTranslate(
  'de',
  () => german,
  () => english,
);

it.each([
  ['fills a value in as it is', t('common.daysLater', { count: '<$&>' }), 'in <$&> Tagen'],
  ['leaves a placeholder that nobody names', t('common.daysLater', { days: 3 }), 'in {{count}} Tagen'],
  ['empties one that is named without a value', t('common.daysLater', { count: undefined }), 'in  Tagen'],
  ['takes a missing text from English', t('common.ok'), 'OK'],
  ['shows the key of a text that nobody has', t('common.save'), 'common.save'],
  ['reads a list', t('calendarScreen.weekDays', { returnObjects: true }), ['SUN', 'MON']],
])('%s', (_, text, expected) => {
  expect(text).toEqual(expected);
});

it.each([
  ['yemek', 'Essen'],
  ['sabah-aksam', 'Morning'],
  ['constructor', 'as it came'],
  ['yemek.length', 'as it came'],
  ['yemek.0', 'as it came'],
  ['', 'as it came'],
])('reads the category "%s" of the backend as "%s"', (name, text) => {
  expect(t(`duaCategories.${name}`, { defaultValue: 'as it came' })).toBe(text);
});

it.each([
  ['{{name}} آیت', '\u200FAl-Fatihah آیت'],
  ['(ISNA) {{name}}', '(ISNA) Al-Fatihah'],
  ['آیت {{name}}', 'آیت Al-Fatihah'],
])('a text that is written from the right stays so behind a Latin name: %s', (text, shown) => {
  expect(readFromRight(createTranslate('ur', () => ({ common: { ok: text } })))('common.ok', { name: 'Al-Fatihah' })).toBe(shown);
});

it('in French no line begins with a question mark', () => {
  const french = createTranslate('fr', () => ({ common: { ok: 'Prêt ? {{count}} % !' } }));
  expect(keepMarksAtWords(french)('common.ok', { count: 9 })).toBe('Prêt\u00A0? 9\u00A0%\u00A0!');
});

it.each<[LanguageCode, string, string | number, string]>([
  ['en', '{{count:# day|# days}}', 1, '1 day'],
  ['en', '{{count:# day|# days}}', 0, '0 days'],
  ['en', '{{count:# day|# days}}', '21', '21 days'],
  ['fr', '{{count:# jour|# jours}}', 0, '0 jour'],
  ['ar', '{{count:يوم واحد|يومان|# أيام|# يومًا|# يوم}}', 2, 'يومان'],
  ['ar', '{{count:يوم واحد|يومان|# أيام|# يومًا|# يوم}}', 103, '103 أيام'],
  ['ar', '{{count:يوم واحد|يومان|# أيام|# يومًا|# يوم}}', 30, '30 يومًا'],
  ['ar', '{{count:يوم واحد|يومان|# أيام|# يوم}}', 100, '100 يوم'],
  ['fa', 'ساعت {{count}}', '05:23', 'ساعت ۰۵:۲۳'],
  ['bn', '{{count}} দিন', 30, '৩০ দিন'],
  ['bn', '{{count}}', 'a1@example.org', 'a1@example.org'],
])('in "%s", %s with %s is %s', (language, text, count, written) => {
  expect(createTranslate(language, () => ({ common: { ok: text } }))('common.ok', { count })).toBe(written);
});

it.each<[LanguageCode, string]>([
  ['tr', '-12.405,5'],
  ['en', '-12,405.5'],
  ['fa', '-۱۲٬۴۰۵٫۵'],
])('a distance in "%s" is %s', (language, written) => {
  expect(formatNumber(-12405.5, language, 1)).toBe(written);
});
