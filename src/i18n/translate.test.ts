import { readFromRight } from './readingOrder';
import { createTranslate, type Translate } from './translate';

const german = { common: { daysLater: 'in {{count}} Tagen' }, duaCategories: { yemek: 'Essen' } };
const english = {
  common: { daysLater: 'in {{count}} days', ok: 'OK' },
  duaCategories: { yemek: 'Meal', 'sabah-aksam': 'Morning' },
  calendarScreen: { weekDays: ['SUN', 'MON'] },
};
const t: Translate = createTranslate(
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
  expect(readFromRight(createTranslate(() => ({ common: { ok: text } })))('common.ok', { name: 'Al-Fatihah' })).toBe(shown);
});
