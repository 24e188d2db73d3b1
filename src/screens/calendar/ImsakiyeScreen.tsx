import { plainScreen } from '@/screens/PlainScreen';

export const ImsakiyeScreen = plainScreen('imsakiye.title');
