import { plainScreen } from '@/screens/PlainScreen';

export const EditProfileScreen = plainScreen('editProfileScreen.title');
