import { plainScreen } from '@/screens/PlainScreen';

export const SecdeAyetleriScreen = plainScreen('secdeScreen.title');
