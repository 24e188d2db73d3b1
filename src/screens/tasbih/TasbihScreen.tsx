import { plainScreen } from '@/screens/PlainScreen';

export const TasbihScreen = plainScreen('tasbih.title');
