import { plainScreen } from '@/screens/PlainScreen';

export const ApiTestScreen = plainScreen('discover.tools');
