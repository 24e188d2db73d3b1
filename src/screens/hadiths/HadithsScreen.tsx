import { plainScreen } from '@/screens/PlainScreen';

export const HadithsScreen = plainScreen('hadithsScreen.title');
