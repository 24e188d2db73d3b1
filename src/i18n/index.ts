/**
 * Reading a text:
 *
 *     const { t } = useTranslation();            // in a component
 *     t('common.daysLater', { count: 3 });       // "in 3 days"
 *     t(`prayers.${prayerKey}`);                 // every key that can result must exist
 *     i18n.t('common.cancel');                   // anywhere else
 *
 * A value is written in the digits of the language. A noun goes with its count in the text itself, "{{count:# day|# days}}";
 * one that stands alone is t.digits(count), large numbers and fractions are made by `formatNumber`, percentages by t('number.percent', { value: 45 }).
 */
export { getCachedLocales } from './deviceLanguage';
export type { LanguageCode, LanguageInfo } from './languages';
export { formatNumber, inDigitsOf, withUnit } from './numbers';
export { i18n } from './runtime';
export type { Translate, TranslationKey } from './translate';
export { useTranslation } from './useTranslation';
