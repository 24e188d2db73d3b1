import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { TabFrame } from '@/platform/tabFrame';
import { SimpleHomeScreen } from '@/screens/home/SimpleHomeScreen';
import { CustomTabBar } from './CustomTabBar';
import { ScreenFrame } from './lazyScreen';
import { type MainTabParamList, TAB_SCREENS } from './routes';

const Tab = createBottomTabNavigator<MainTabParamList>();

export function BottomTabNavigator() {
  return (
    <Tab.Navigator
      tabBar={(props) => <CustomTabBar {...props} />}
      screenOptions={{ headerShown: false }}
      screenLayout={({ children }) => (
        <TabFrame>
          <ScreenFrame>{children}</ScreenFrame>
        </TabFrame>
      )}
    >
      <Tab.Screen name="Home" component={SimpleHomeScreen} />
      {(Object.keys(TAB_SCREENS) as (keyof typeof TAB_SCREENS)[]).map((name) => (
        <Tab.Screen key={name} name={name} component={TAB_SCREENS[name]} />
      ))}
    </Tab.Navigator>
  );
}
