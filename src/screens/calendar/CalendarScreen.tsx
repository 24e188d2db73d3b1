import { plainScreen } from '@/screens/PlainScreen';

export const CalendarScreen = plainScreen('calendarScreen.title');
