import { plainScreen } from '@/screens/PlainScreen';

export const PageGlobalReader = plainScreen('quran.title');
