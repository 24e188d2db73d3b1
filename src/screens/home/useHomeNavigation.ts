import { type NavigationProp, useNavigation } from '@react-navigation/native';
import type { MainTabParamList, RootStackParamList } from '@/navigation/routes';

/** Leads to the other tabs and the screens above them. */
export const useHomeNavigation = () => useNavigation<NavigationProp<RootStackParamList & MainTabParamList>>();
