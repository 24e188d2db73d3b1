import { plainScreen } from '@/screens/PlainScreen';

export const BookmarksScreen = plainScreen('bookmarksScreen.title');
