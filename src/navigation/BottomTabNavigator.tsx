import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useThemeMode } from '@/contexts/ThemeContext';
import { ImsakiyeScreen } from '@/screens/calendar/ImsakiyeScreen';
import { SimpleHomeScreen } from '@/screens/home/SimpleHomeScreen';
import { MoreScreen } from '@/screens/more/MoreScreen';
import { QiblaScreen } from '@/screens/qibla/QiblaScreen';
import { QuranScreen } from '@/screens/quran/QuranScreen';
import { backgrounds, resolve, tint } from '@/theme/tokens';
import { CustomTabBar } from './CustomTabBar';
import type { MainTabParamList } from './routes';

const Tab = createBottomTabNavigator<MainTabParamList>();

/** Waits for the stored theme, so that the home screen never flashes in the wrong colours. */
function HomeScreenWrapper() {
  const { isLoading, colorScheme } = useThemeMode();
  if (!isLoading) return <SimpleHomeScreen />;
  return (
    <View style={[styles.loading, { backgroundColor: resolve(backgrounds.backgroundGrouped, colorScheme) }]}>
      <ActivityIndicator size="large" color={resolve(tint.tintPrimary, colorScheme)} />
    </View>
  );
}

export function BottomTabNavigator() {
  return (
    <Tab.Navigator tabBar={(props) => <CustomTabBar {...props} />} screenOptions={{ headerShown: false }}>
      <Tab.Screen name="Home" component={HomeScreenWrapper} />
      <Tab.Screen name="Quran" getComponent={() => QuranScreen} />
      <Tab.Screen name="Calendar" getComponent={() => ImsakiyeScreen} />
      <Tab.Screen name="Qibla" getComponent={() => QiblaScreen} />
      <Tab.Screen name="More" getComponent={() => MoreScreen} />
    </Tab.Navigator>
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
