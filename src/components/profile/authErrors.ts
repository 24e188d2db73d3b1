import type { Translate, TranslationKey } from '@/i18n';

/** The codes with which the backend refuses something. */
const AUTH_ERROR_KEYS: Readonly<Record<string, TranslationKey>> = {
  EMAIL_ALREADY_EXISTS: 'authErrors.emailAlreadyExists',
  INVALID_CREDENTIALS: 'authErrors.invalidCredentials',
  USER_NOT_FOUND: 'authErrors.userNotFound',
  PASSWORD_CHANGE_NOT_AVAILABLE: 'authErrors.passwordChangeNotAvailable',
  CURRENT_PASSWORD_INCORRECT: 'authErrors.currentPasswordIncorrect',
  PASSWORD_TOO_SHORT: 'authErrors.passwordTooShort',
  EMAIL_ALREADY_VERIFIED: 'authErrors.emailAlreadyVerified',
  VERIFICATION_CODE_NOT_FOUND: 'authErrors.verificationCodeNotFound',
  VERIFICATION_CODE_EXPIRED: 'authErrors.verificationCodeExpired',
  VERIFICATION_CODE_MAX_ATTEMPTS: 'authErrors.verificationCodeMaxAttempts',
  INVALID_VERIFICATION_CODE: 'authErrors.invalidVerificationCode',
  USER_HAS_NO_EMAIL: 'authErrors.userHasNoEmail',
  INVALID_RESET_CODE: 'authErrors.invalidResetCode',
  RESET_CODE_EXPIRED: 'authErrors.resetCodeExpired',
  RESET_CODE_ALREADY_USED: 'authErrors.resetCodeAlreadyUsed',
};

/** What a failed action of the account tells the user. Anything but a code is a sentence in their language. */
export function translateError(error: string | undefined, isOffline: boolean, t: Translate): string {
  if (!error) return t(isOffline ? 'quran.errorDesc' : 'auth.operationFailed');
  const key = Object.hasOwn(AUTH_ERROR_KEYS, error) && AUTH_ERROR_KEYS[error];
  return key ? t(key) : error;
}
