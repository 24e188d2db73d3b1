import { plainScreen } from '@/screens/PlainScreen';

export const SearchScreen = plainScreen('quran.title');
