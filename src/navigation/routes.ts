import type { NavigatorScreenParams } from '@react-navigation/native';
import type { ComponentType } from 'react';
import { AboutScreen } from '@/screens/about/AboutScreen';
import { CalendarScreen } from '@/screens/calendar/CalendarScreen';
import { HolyDaysScreen } from '@/screens/calendar/HolyDaysScreen';
import { ImsakiyeScreen } from '@/screens/calendar/ImsakiyeScreen';
import { ApiTestScreen } from '@/screens/dev/ApiTestScreen';
import { DuasScreen } from '@/screens/duas/DuasScreen';
import { EsmaScreen } from '@/screens/esma/EsmaScreen';
import { HadithsScreen } from '@/screens/hadiths/HadithsScreen';
import { MosqueFinderScreen } from '@/screens/mosqueFinder/MosqueFinderScreen';
import { NotificationHistoryScreen } from '@/screens/notifications/NotificationHistoryScreen';
import { NotificationSettingsScreen } from '@/screens/notifications/NotificationSettingsScreen';
import { SoundSettingsScreen } from '@/screens/notifications/SoundSettingsScreen';
import { PrayerTrackingScreen } from '@/screens/prayerTracking/PrayerTrackingScreen';
import { DeviceDataScreen } from '@/screens/profile/DeviceDataScreen';
import { EditProfileScreen } from '@/screens/profile/EditProfileScreen';
import { ProfileScreen } from '@/screens/profile/ProfileScreen';
import { SecurityScreen } from '@/screens/profile/SecurityScreen';
import { SyncSettingsScreen } from '@/screens/profile/SyncSettingsScreen';
import { BookmarksScreen } from '@/screens/quran/BookmarksScreen';
import { CategorySurahsScreen } from '@/screens/quran/CategorySurahsScreen';
import { JuzGlobalReader } from '@/screens/quran/JuzGlobalReader';
import { PageGlobalReader } from '@/screens/quran/PageGlobalReader';
import { QuranSearchScreen } from '@/screens/quran/QuranSearchScreen';
import { ReadingProgressScreen } from '@/screens/quran/ReadingProgressScreen';
import { SearchScreen } from '@/screens/quran/SearchScreen';
import { SecdeAyetleriScreen } from '@/screens/quran/SecdeAyetleriScreen';
import { StreakDetailScreen } from '@/screens/quran/StreakDetailScreen';
import { SurahGlobalReader } from '@/screens/quran/SurahGlobalReader';
import { TopicsScreen } from '@/screens/quran/TopicsScreen';
import { RemindersScreen } from '@/screens/reminders/RemindersScreen';
import { SettingsScreen } from '@/screens/settings/SettingsScreen';
import { ContactScreen } from '@/screens/support/ContactScreen';
import { HelpFaqScreen } from '@/screens/support/HelpFaqScreen';
import { PrivacyPolicyScreen } from '@/screens/support/PrivacyPolicyScreen';
import { TermsOfServiceScreen } from '@/screens/support/TermsOfServiceScreen';
import { TasbihScreen } from '@/screens/tasbih/TasbihScreen';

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
  CategorySurahs: { categoryType: string; title: string };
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
};

type CardRoute = Exclude<keyof RootStackParamList, 'MainTabs'>;

/** The screens that open as cards above the tabs. They are taken when first opened, not when the app starts. */
export const CARD_SCREENS: Record<CardRoute, () => ComponentType> = {
  Settings: () => SettingsScreen,
  Tasbih: () => TasbihScreen,
  Duas: () => DuasScreen,
  Hadiths: () => HadithsScreen,
  Esma: () => EsmaScreen,
  About: () => AboutScreen,
  CalendarDetail: () => CalendarScreen,
  HolyDays: () => HolyDaysScreen,
  Reminders: () => RemindersScreen,
  MosqueFinder: () => MosqueFinderScreen,
  NotificationSettings: () => NotificationSettingsScreen,
  NotificationHistory: () => NotificationHistoryScreen,
  SoundSettings: () => SoundSettingsScreen,
  ApiTest: () => ApiTestScreen,
  SurahDetail: () => SurahGlobalReader,
  JuzDetail: () => JuzGlobalReader,
  PageDetail: () => PageGlobalReader,
  Bookmarks: () => BookmarksScreen,
  StreakDetail: () => StreakDetailScreen,
  ReadingProgress: () => ReadingProgressScreen,
  QuranSearch: () => QuranSearchScreen,
  CategorySurahs: () => CategorySurahsScreen,
  Topics: () => TopicsScreen,
  SecdeAyetleri: () => SecdeAyetleriScreen,
  Imsakiye: () => ImsakiyeScreen,
  SearchScreen: () => SearchScreen,
  Profile: () => ProfileScreen,
  EditProfile: () => EditProfileScreen,
  SyncSettings: () => SyncSettingsScreen,
  Security: () => SecurityScreen,
  DeviceData: () => DeviceDataScreen,
  PrayerTracking: () => PrayerTrackingScreen,
  HelpFaq: () => HelpFaqScreen,
  Contact: () => ContactScreen,
  PrivacyPolicy: () => PrivacyPolicyScreen,
  TermsOfService: () => TermsOfServiceScreen,
};
