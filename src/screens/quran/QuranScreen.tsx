import { plainScreen } from '@/screens/PlainScreen';

export const QuranScreen = plainScreen('quran.title');
