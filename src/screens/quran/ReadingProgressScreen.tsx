import { plainScreen } from '@/screens/PlainScreen';

export const ReadingProgressScreen = plainScreen('progress.title');
