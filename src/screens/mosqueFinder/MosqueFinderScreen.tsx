import { plainScreen } from '@/screens/PlainScreen';

export const MosqueFinderScreen = plainScreen('discover.findMosque');
