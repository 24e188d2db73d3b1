import { plainScreen } from '@/screens/PlainScreen';

export const MoreScreen = plainScreen('discover.title');
