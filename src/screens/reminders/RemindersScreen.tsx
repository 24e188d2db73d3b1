import { plainScreen } from '@/screens/PlainScreen';

export const RemindersScreen = plainScreen('remindersScreen.title');
