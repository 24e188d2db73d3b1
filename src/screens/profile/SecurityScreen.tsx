import { plainScreen } from '@/screens/PlainScreen';

export const SecurityScreen = plainScreen('securityScreen.title');
