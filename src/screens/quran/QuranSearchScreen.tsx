import { plainScreen } from '@/screens/PlainScreen';

export const QuranSearchScreen = plainScreen('quran.title');
