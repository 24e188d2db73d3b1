import { plainScreen } from '@/screens/PlainScreen';

export const PrivacyPolicyScreen = plainScreen('privacy.title');
