import { plainScreen } from '@/screens/PlainScreen';

export const CategorySurahsScreen = plainScreen('quran.title');
