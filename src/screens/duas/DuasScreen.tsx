import { plainScreen } from '@/screens/PlainScreen';

export const DuasScreen = plainScreen('duasScreen.title');
