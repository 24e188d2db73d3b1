import { plainScreen } from '@/screens/PlainScreen';

export const HolyDaysScreen = plainScreen('holyDaysScreen.title');
