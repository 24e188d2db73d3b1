import { i18n } from '@/i18n';
import { appInfo } from '@/platform/appInfo';

const STORE_ADDRESS = process.env.EXPO_PUBLIC_STORE_URL || 'https://play.google.com';

export const APP_VERSION = appInfo.version || '0.0.0';

/** The app's page in the store, in the reader's language. */
export const getStoreUrl = () => `${STORE_ADDRESS}/store/apps/details?id=${appInfo.packageId}&hl=${i18n.language}`;
