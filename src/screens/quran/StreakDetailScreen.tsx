import { plainScreen } from '@/screens/PlainScreen';

export const StreakDetailScreen = plainScreen('streak.title');
