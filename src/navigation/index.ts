export { AppNavigator } from './AppNavigator';
export { BottomTabNavigator } from './BottomTabNavigator';
