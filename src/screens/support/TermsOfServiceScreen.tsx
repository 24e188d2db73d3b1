import { plainScreen } from '@/screens/PlainScreen';

export const TermsOfServiceScreen = plainScreen('terms.title');
