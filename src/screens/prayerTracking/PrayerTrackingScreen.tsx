import { plainScreen } from '@/screens/PlainScreen';

export const PrayerTrackingScreen = plainScreen('prayerTracking.title');
