import { plainScreen } from '@/screens/PlainScreen';

export const HelpFaqScreen = plainScreen('help.title');
