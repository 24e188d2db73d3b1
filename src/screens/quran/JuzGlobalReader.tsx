import { plainScreen } from '@/screens/PlainScreen';

export const JuzGlobalReader = plainScreen('quran.title');
