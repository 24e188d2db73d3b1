import { plainScreen } from '@/screens/PlainScreen';

export const DeviceDataScreen = plainScreen('deviceData.title');
