/**
 * Reading a text:
 *
 *     const { t } = useTranslation();            // in a component
 *     t('common.daysLater', { count: 3 });       // "in 3 days"
 *     t(`prayers.${prayerKey}`);                 // every key that can result must exist
 *     i18n.t('common.cancel');                   // anywhere else
 *
 * Values go in as they are: format numbers and times first.
 */
export { getCachedLocales } from './deviceLanguage';
export type { LanguageCode, LanguageInfo } from './languages';
export { i18n } from './runtime';
export type { Translate, TranslationKey } from './translate';
export { useTranslation } from './useTranslation';
