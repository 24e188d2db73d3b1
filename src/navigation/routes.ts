import type { NavigatorScreenParams } from '@react-navigation/native';
import type { SearchCategoryType } from '@/components/quran/searchTopics';
import { type LazyScreen, lazyScreen } from './lazyScreen';

export type MainTabParamList = {
  Home: undefined;
  Quran: undefined;
  Calendar: undefined;
  Qibla: undefined;
  More: undefined;
};

export interface SurahDetailParams {
  surah: { n: number; number?: number; tr?: string };
  scrollToVerse?: number;
  scrollToAyet?: number;
  initialReadingMode?: 'scroll' | 'verse' | 'mushaf';
}

export interface JuzDetailParams {
  juzNumber: number;
  scrollToAyet?: number;
  scrollToSurah?: number;
}

export interface PageDetailParams {
  pageNumber: number;
  scrollToAyet?: number;
  scrollToSurah?: number;
}

export type RootStackParamList = {
  MainTabs: NavigatorScreenParams<MainTabParamList> | undefined;
  Settings: { openModal?: 'colorScheme' | 'sound' | 'language' | 'calcMethod' | 'location' | 'timezone' } | undefined;
  Tasbih: undefined;
  Duas: undefined;
  Hadiths: undefined;
  Esma: undefined;
  About: undefined;
  CalendarDetail: { targetDate?: string } | undefined;
  HolyDays: undefined;
  Reminders: undefined;
  MosqueFinder: undefined;
  NotificationSettings: undefined;
  NotificationHistory: undefined;
  SoundSettings: undefined;
  ApiTest: undefined;
  SurahDetail: SurahDetailParams;
  JuzDetail: JuzDetailParams;
  PageDetail: PageDetailParams;
  Bookmarks: undefined;
  StreakDetail: undefined;
  ReadingProgress: undefined;
  QuranSearch: undefined;
  CategorySurahs: { categoryType: SearchCategoryType; title: string };
  Topics: undefined;
  SecdeAyetleri: undefined;
  Imsakiye: { initialDate?: string } | undefined;
  SearchScreen: undefined;
  Profile: undefined;
  EditProfile: undefined;
  SyncSettings: undefined;
  Security: undefined;
  DeviceData: undefined;
  PrayerTracking: undefined;
  HelpFaq: undefined;
  Contact: undefined;
  PrivacyPolicy: undefined;
  TermsOfService: undefined;
  DeleteAccount: undefined;
};

type CardRoute = Exclude<keyof RootStackParamList, 'MainTabs'>;

/** The screens that open as cards above the tabs. */
export const CARD_SCREENS: Record<CardRoute, LazyScreen> = {
  Settings: lazyScreen(() => import('@/screens/settings/SettingsScreen'), 'SettingsScreen'),
  Tasbih: lazyScreen(() => import('@/screens/tasbih/TasbihScreen'), 'TasbihScreen'),
  Duas: lazyScreen(() => import('@/screens/duas/DuasScreen'), 'DuasScreen'),
  Hadiths: lazyScreen(() => import('@/screens/hadiths/HadithsScreen'), 'HadithsScreen'),
  Esma: lazyScreen(() => import('@/screens/esma/EsmaScreen'), 'EsmaScreen'),
  About: lazyScreen(() => import('@/screens/about/AboutScreen'), 'AboutScreen'),
  CalendarDetail: lazyScreen(() => import('@/screens/calendar/CalendarScreen'), 'CalendarScreen'),
  HolyDays: lazyScreen(() => import('@/screens/calendar/HolyDaysScreen'), 'HolyDaysScreen'),
  Reminders: lazyScreen(() => import('@/screens/reminders/RemindersScreen'), 'RemindersScreen'),
  MosqueFinder: lazyScreen(() => import('@/screens/mosqueFinder/MosqueFinderScreen'), 'MosqueFinderScreen'),
  NotificationSettings: lazyScreen(() => import('@/screens/notifications/NotificationSettingsScreen'), 'NotificationSettingsScreen'),
  NotificationHistory: lazyScreen(() => import('@/screens/notifications/NotificationHistoryScreen'), 'NotificationHistoryScreen'),
  SoundSettings: lazyScreen(() => import('@/screens/notifications/SoundSettingsScreen'), 'SoundSettingsScreen'),
  ApiTest: lazyScreen(() => import('@/screens/dev/ApiTestScreen'), 'ApiTestScreen'),
  SurahDetail: lazyScreen(() => import('@/screens/quran/SurahGlobalReader'), 'SurahGlobalReader'),
  JuzDetail: lazyScreen(() => import('@/screens/quran/JuzGlobalReader'), 'JuzGlobalReader'),
  PageDetail: lazyScreen(() => import('@/screens/quran/PageGlobalReader'), 'PageGlobalReader'),
  Bookmarks: lazyScreen(() => import('@/screens/quran/BookmarksScreen'), 'BookmarksScreen'),
  StreakDetail: lazyScreen(() => import('@/screens/quran/StreakDetailScreen'), 'StreakDetailScreen'),
  ReadingProgress: lazyScreen(() => import('@/screens/quran/ReadingProgressScreen'), 'ReadingProgressScreen'),
  QuranSearch: lazyScreen(() => import('@/screens/quran/QuranSearchScreen'), 'QuranSearchScreen'),
  CategorySurahs: lazyScreen(() => import('@/screens/quran/CategorySurahsScreen'), 'CategorySurahsScreen'),
  Topics: lazyScreen(() => import('@/screens/quran/TopicsScreen'), 'TopicsScreen'),
  SecdeAyetleri: lazyScreen(() => import('@/screens/quran/SecdeAyetleriScreen'), 'SecdeAyetleriScreen'),
  Imsakiye: lazyScreen(() => import('@/screens/calendar/ImsakiyeScreen'), 'ImsakiyeScreen'),
  SearchScreen: lazyScreen(() => import('@/screens/quran/SearchScreen'), 'SearchScreen'),
  Profile: lazyScreen(() => import('@/screens/profile/ProfileScreen'), 'ProfileScreen'),
  EditProfile: lazyScreen(() => import('@/screens/profile/EditProfileScreen'), 'EditProfileScreen'),
  SyncSettings: lazyScreen(() => import('@/screens/profile/SyncSettingsScreen'), 'SyncSettingsScreen'),
  Security: lazyScreen(() => import('@/screens/profile/SecurityScreen'), 'SecurityScreen'),
  DeviceData: lazyScreen(() => import('@/screens/profile/DeviceDataScreen'), 'DeviceDataScreen'),
  PrayerTracking: lazyScreen(() => import('@/screens/prayerTracking/PrayerTrackingScreen'), 'PrayerTrackingScreen'),
  HelpFaq: lazyScreen(() => import('@/screens/support/HelpFaqScreen'), 'HelpFaqScreen'),
  Contact: lazyScreen(() => import('@/screens/support/ContactScreen'), 'ContactScreen'),
  PrivacyPolicy: lazyScreen(() => import('@/screens/support/PrivacyPolicyScreen'), 'PrivacyPolicyScreen'),
  TermsOfService: lazyScreen(() => import('@/screens/support/TermsOfServiceScreen'), 'TermsOfServiceScreen'),
  DeleteAccount: lazyScreen(() => import('@/screens/profile/DeleteAccountScreen'), 'DeleteAccountScreen'),
};

/** The store links to their web addresses: they open at once, also for somebody who has never seen the app. */
export const OPEN_TO_STRANGERS: readonly CardRoute[] = ['PrivacyPolicy', 'DeleteAccount'];

/** The tabs beside the home screen. */
export const TAB_SCREENS: Record<Exclude<keyof MainTabParamList, 'Home'>, LazyScreen> = {
  Quran: lazyScreen(() => import('@/screens/quran/QuranScreen'), 'QuranScreen'),
  Calendar: lazyScreen(() => import('@/screens/calendar/ImsakiyeScreen'), 'ImsakiyeScreen'),
  Qibla: lazyScreen(() => import('@/screens/qibla/QiblaScreen'), 'QiblaScreen'),
  More: lazyScreen(() => import('@/screens/more/MoreScreen'), 'MoreScreen'),
};
