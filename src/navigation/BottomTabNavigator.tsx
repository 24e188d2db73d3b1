import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { ImsakiyeScreen } from '@/screens/calendar/ImsakiyeScreen';
import { SimpleHomeScreen } from '@/screens/home/SimpleHomeScreen';
import { MoreScreen } from '@/screens/more/MoreScreen';
import { QiblaScreen } from '@/screens/qibla/QiblaScreen';
import { QuranScreen } from '@/screens/quran/QuranScreen';
import { CustomTabBar } from './CustomTabBar';
import type { MainTabParamList } from './routes';

const Tab = createBottomTabNavigator<MainTabParamList>();

export function BottomTabNavigator() {
  return (
    <Tab.Navigator tabBar={(props) => <CustomTabBar {...props} />} screenOptions={{ headerShown: false }}>
      <Tab.Screen name="Home" component={SimpleHomeScreen} />
      <Tab.Screen name="Quran" getComponent={() => QuranScreen} />
      <Tab.Screen name="Calendar" getComponent={() => ImsakiyeScreen} />
      <Tab.Screen name="Qibla" getComponent={() => QiblaScreen} />
      <Tab.Screen name="More" getComponent={() => MoreScreen} />
    </Tab.Navigator>
  );
}
