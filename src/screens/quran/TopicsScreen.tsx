import { plainScreen } from '@/screens/PlainScreen';

export const TopicsScreen = plainScreen('topicsScreen.title');
