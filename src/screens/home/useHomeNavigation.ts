import { type NavigationProp, useNavigation } from '@react-navigation/native';
import type { MainTabParamList, RootStackParamList } from '@/navigation/routes';

/** The other tabs and the screens above them. */
export const useHomeNavigation = () => useNavigation<NavigationProp<RootStackParamList & MainTabParamList>>();
