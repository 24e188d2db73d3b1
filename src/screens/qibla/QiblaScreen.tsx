import { plainScreen } from '@/screens/PlainScreen';

export const QiblaScreen = plainScreen('qiblaScreen.title');
