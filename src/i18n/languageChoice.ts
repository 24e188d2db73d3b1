import { resolveDeviceLanguage } from './deviceLanguage';
import { isLanguageCode, type LanguageCode } from './languages';

/** "system" follows the device. */
export type LanguagePreference = 'system' | LanguageCode;

export interface LanguageChoice {
  preference: LanguagePreference;
  language: LanguageCode;
}

export const chooseLanguage = (preference: LanguagePreference): LanguageChoice => ({
  preference,
  language: preference === 'system' ? resolveDeviceLanguage() : preference,
});

/** Of a stored preference; one that makes no sense follows the device. */
export const readLanguageChoice = (stored: unknown): LanguageChoice => chooseLanguage(isLanguageCode(stored) ? stored : 'system');
