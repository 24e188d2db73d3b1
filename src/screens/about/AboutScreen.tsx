import { plainScreen } from '@/screens/PlainScreen';

export const AboutScreen = plainScreen('aboutScreen.title');
