import { plainScreen } from '@/screens/PlainScreen';

export const EsmaScreen = plainScreen('esmaScreen.title');
