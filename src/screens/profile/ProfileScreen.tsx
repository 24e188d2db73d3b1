import { plainScreen } from '@/screens/PlainScreen';

export const ProfileScreen = plainScreen('profileScreen.title');
