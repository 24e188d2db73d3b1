import { plainScreen } from '@/screens/PlainScreen';

export const SurahGlobalReader = plainScreen('quran.title');
